/*
 * Builds the application menu, which serves mainly to bind shortcuts to the focused window. Most
 * entries name a role and leave the work to Electron; on macOS the editing keys depend on such
 * entries. Only the developer tools and the about box run code from here.
 */
import { arch, release, type } from 'node:os'
import { app, BrowserWindow, Menu } from 'electron'
import { showBox } from '../system/boxes'

/** Frameless windows show no menu, but its shortcuts work in all of them. */
export const setMenu = () =>
  Menu.setApplicationMenu(
    Menu.buildFromTemplate([
      {
        label: '设置',
        submenu: [
          { label: '快速重启', accelerator: 'F5', role: 'reload' },
          { label: '退出', accelerator: 'CmdOrCtrl+F4', role: 'close' },
          // Shortcuts of the whole system would take these keys from every other program.
          ...['Ctrl+F12', 'CmdOrCtrl+Shift+I'].map((accelerator) => ({
            label: '开发者工具',
            accelerator,
            visible: false,
            click: openTools,
          })),
        ],
      },
      {
        label: '编辑',
        submenu: [
          { label: '撤销', accelerator: 'CmdOrCtrl+Z', role: 'undo' },
          { label: '重做', accelerator: 'Shift+CmdOrCtrl+Z', role: 'redo' },
          { label: '剪切', accelerator: 'CmdOrCtrl+X', role: 'cut' },
          { label: '复制', accelerator: 'CmdOrCtrl+C', role: 'copy' },
          { label: '粘贴', accelerator: 'CmdOrCtrl+V', role: 'paste' },
          { label: '全选', accelerator: 'CmdOrCtrl+A', role: 'selectAll' },
        ],
      },
      { label: '帮助', submenu: [{ label: '关于', click: () => void showAbout() }] },
    ]),
  )

/**
 * With no window of the program in focus there is nothing to open, and the shortcut does nothing.
 */
const openTools = () => BrowserWindow.getFocusedWindow()?.webContents.openDevTools()

/**
 * The details are read at each click and joined into three lines: the application's version, that
 * of the V8 engine, and the system with its processor architecture and release.
 */
const showAbout = () =>
  showBox({
    type: 'info',
    title: '关于',
    message: '本软件基于 Electron 构建',
    detail: [
      `版本信息：${app.getVersion()}`,
      `引擎版本：${process.versions.v8}`,
      `当前系统：${type()} ${arch()} ${release()}`,
    ].join('\n'),
    buttons: ['查看github', '确定'],
  })
