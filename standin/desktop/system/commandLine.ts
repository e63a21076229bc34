/** The switches that this program was started with, and those that the main process adds for the browser. */
export class CommandLine {
  readonly #given = new Map<string, string>()
  readonly #added = new Map<string, string>()

  constructor(args: string[]) {
    for (const arg of args) {
      const [, name, value = ''] = /^--([^=]+)=?(.*)$/s.exec(arg) ?? []
      if (name) this.#given.set(name, value)
    }
  }

  appendSwitch(name: string, value = '') {
    this.#added.set(name, value)
  }

  hasSwitch(name: string) {
    return this.#added.has(name) || this.#given.has(name)
  }

  getSwitchValue(name: string) {
    return this.#added.get(name) ?? this.#given.get(name) ?? ''
  }

  forBrowser() {
    return [...this.#added].map(([name, value]) => (value ? `--${name}=${value}` : `--${name}`))
  }
}
