/*
 * Turns templates into a tree of menu items and connects the application menu's accelerators to
 * key presses in the windows. Setting a menu flattens the tree and hands `keys` an action for each
 * item whose key isn't left to the browser. A press comes back through the item's click with its
 * window, where either the role's built-in action or the item's own function runs.
 */
import { app } from '../app'
import { guard } from '../missing'
import type { BrowserWindow } from '../windows/browserWindow'
import { keys } from './keys'

type Template = Electron.MenuItemConstructorOptions
type Role = NonNullable<Template['role']>

interface RoleAction {
  accelerator?: string
  act: (window: BrowserWindow) => void
  /** The browser hears the keys itself. */
  native?: true
}

/**
 * The command runs inside the page, so it acts on whatever has the focus or selection there.
 */
const edit = (command: string): RoleAction => ({
  native: true,
  act: (window) => void window.webContents.executeJavaScript(`document.execCommand('${command}')`),
})

/**
 * A role without an entry here has neither a key nor an action of its own; its item falls back to
 * the click function of the template.
 */
const roles: { [R in Role]?: RoleAction } = {
  undo: edit('undo'),
  redo: edit('redo'),
  cut: edit('cut'),
  copy: edit('copy'),
  paste: edit('paste'),
  delete: edit('delete'),
  selectAll: edit('selectAll'),
  quit: { accelerator: 'CmdOrCtrl+Q', act: () => app.quit() },
  close: { accelerator: 'CmdOrCtrl+W', act: (window) => window.close() },
  minimize: { accelerator: 'CmdOrCtrl+M', act: (window) => window.minimize() },
  reload: { accelerator: 'CmdOrCtrl+R', act: (window) => window.reload() },
  forceReload: { accelerator: 'Shift+CmdOrCtrl+R', act: (window) => window.webContents.reloadIgnoringCache() },
  toggleDevTools: { accelerator: 'Ctrl+Shift+I', act: (window) => window.webContents.openDevTools() },
  togglefullscreen: { accelerator: 'F11', act: (window) => window.setFullScreen(!window.isFullScreen()) },
}

export class MenuItem {
  readonly label: string
  readonly role: Electron.MenuItem['role']
  readonly accelerator: string | null
  readonly submenu: Menu | undefined
  enabled: boolean
  readonly #click: Template['click']

  constructor(options: Template) {
    const { submenu, role } = options
    if (options.label === undefined && !role && options.type !== 'separator')
      throw new TypeError('Invalid template for MenuItem: must have at least one of label, role or type')
    this.label = options.label ?? role ?? ''
    this.role = role as typeof this.role
    // The template's own accelerator goes before the role's: { role: 'reload' } alone gets
    // 'CmdOrCtrl+R' and the label 'reload'.
    this.accelerator = options.accelerator ?? (role && roles[role]?.accelerator) ?? null
    this.submenu = Array.isArray(submenu) ? Menu.buildFromTemplate(submenu) : (submenu as Menu | undefined)
    this.enabled = options.enabled ?? true
    this.#click = options.click
  }

  click(event: object = {}, window?: BrowserWindow) {
    if (!this.enabled) return
    const act = this.role && roles[this.role]?.act
    // A role's action needs a window and then replaces the template's click function; without a
    // window that function is called instead.
    if (act && window) act(window)
    else this.#click?.(this as never, window as never, event)
  }
}

let applicationMenu: Menu | null = null

export class Menu {
  readonly items: MenuItem[] = []

  static buildFromTemplate(template: (Template | MenuItem)[]) {
    const menu = new Menu()
    for (const item of template) menu.append(item instanceof MenuItem ? item : new MenuItem(item))
    return menu
  }

  /** Frameless windows show no bar; its keys act in every window. */
  static setApplicationMenu(menu: Menu | null) {
    applicationMenu = menu
    // Native roles are left out even when they have an accelerator, because a listed key has its
    // browser default stopped in the page. A null menu gives an empty list and so clears all menu
    // keys. Items appended later get no key until the menu is set again, whereas `enabled` is read
    // at each click and may change at any time.
    const items = menu?.all().filter(({ accelerator, role }) => accelerator && !(role && roles[role]?.native)) ?? []
    keys.setMenu(items.map((item) => [item.accelerator ?? '', (window) => item.click({}, window)]))
  }

  static getApplicationMenu() {
    return applicationMenu
  }

  append(item: MenuItem) {
    this.items.push(item)
  }

  /**
   * Depth first: an item comes before those of its submenu, so with equal keys the one further
   * down the menu wins in `keys`.
   */
  all(): MenuItem[] {
    return this.items.flatMap((item) => [item, ...(item.submenu?.all() ?? [])])
  }
}
guard('Menu', Menu.prototype)
