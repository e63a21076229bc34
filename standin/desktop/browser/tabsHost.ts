import type { Frame, Host, Pane, Viewer } from './host'

/** How long a page that loads anew may be away before its tab counts as closed. */
const reloadTime = 5000

/**
 * Shows the windows as tabs of any browser: the first at a printed address, further ones wherever somebody clicked last.
 * A passing window such as a splash gives its tab to the next one.
 */
export class TabsHost implements Host {
  readonly isWatched = true
  readonly #tabs = new Set<Tab>()

  /** Where somebody who comes by the printed address is led. */
  get entrance() {
    const tabs = [...this.#tabs]
    return (tabs.find(({ frame }) => frame.onTaskbar) ?? tabs[0])?.address
  }

  async open(address: string, frame: Frame, viewer: Viewer) {
    const shown = [...this.#tabs].filter((tab) => tab.viewer.isConnected())
    const tab: Tab = new Tab(this, address, frame, viewer)
    this.#tabs.add(tab)
    const passing = shown.find(({ frame }) => !frame.onTaskbar)
    const [front] = shown.toSorted((a, b) => b.viewer.touchedAt - a.viewer.touchedAt)
    if (passing) passing.viewer.tell({ kind: 'go', address })
    else front?.viewer.tell({ kind: 'open', address })
    return tab
  }

  forget(tab: Tab) {
    this.#tabs.delete(tab)
  }

  closed(address: string) {
    for (const tab of this.#tabs) if (tab.address === address) tab.end()
  }

  async end() {}
}

class Tab implements Pane {
  constructor(
    readonly host: TabsHost,
    public address: string,
    readonly frame: Frame,
    readonly viewer: Viewer,
  ) {}

  async load(address: string) {
    this.address = address
    this.viewer.tell({ kind: 'go', address })
  }

  async reload() {
    await this.load(this.address)
  }

  async close() {
    this.viewer.tell({ kind: 'leave' })
    this.end()
  }

  /** The tab at the printed address may be closed by chance, and opened there again. */
  left() {
    setTimeout(() => this.viewer.isConnected() || this.address === this.host.entrance || this.end(), reloadTime)
  }

  end() {
    this.host.forget(this)
    this.viewer.gone()
  }

  async state() {
    return this.frame.state
  }

  async run(): Promise<unknown> {
    throw new Error('The tab of another browser runs no scripts of the main process')
  }

  // A tab has the size, the place and the developer tools that its browser gives it.
  async place() {}
  async focus() {}
  async openDevTools() {}
}
