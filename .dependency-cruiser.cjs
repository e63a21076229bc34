/** Imports go down the floors only, never in a circle, and into a subsystem only through its door. */
const subsystem = 'renderer/(?!app/|gallery/|core/|services/|session/|components/)[^/]+/'
/**
 * The order is the rule: a floor may import from those before it, never from those after it. So
 * renderer/services/ may use contract/ and renderer/core/, but not renderer/session/ or anything
 * further down the list. A new folder under renderer/ counts as a subsystem unless the lookahead
 * above names it.
 */
const floors = [
  'contract/',
  'renderer/core/',
  'renderer/services/',
  'renderer/session/',
  'renderer/components/',
  subsystem,
  'renderer/(app|gallery)/',
]
const test = '\\.test\\.ts$'

// `$1` stands for the folder captured in `from`: a file in renderer/app/ may import another
// subsystem's index.ts but no deeper file, while imports within its own folder pass. Type-only and
// dynamic imports may close a circle, yet `tsPreCompilationDeps` keeps type-only ones visible, so
// the floors bind them too.
module.exports = {
  forbidden: [
    ...floors.slice(0, -1).map((floor, index) => ({
      name: 'upwards',
      severity: 'error',
      from: { path: `^${floor}` },
      to: { path: floors.slice(index + 1).map((upper) => `^${upper}`) },
    })),
    {
      name: 'past-the-door',
      comment: 'Other subsystems import only index.ts; the router collects routes.ts.',
      severity: 'error',
      from: { path: '^renderer/([^/]+)/' },
      to: { path: `^${subsystem}`, pathNot: ['^renderer/$1/', '^renderer/[^/]+/(index|routes)\\.ts$'] },
    },
    {
      name: 'door-stays-light',
      comment: 'A door is opened by screens that show little of what stands behind it, and so no circle can arise.',
      severity: 'error',
      from: { path: '^renderer/([^/]+)/index\\.ts$' },
      to: { path: '^renderer/$1/', dependencyTypesNot: ['type-only', 'dynamic-import'] },
    },
    {
      name: 'product-knows-no-standin',
      severity: 'error',
      from: { path: '^(contract|main|preload|renderer)/', pathNot: test },
      to: { path: '^standin/' },
    },
    {
      name: 'processes-apart',
      comment: 'Pages, bridge and main process share the contract and nothing else.',
      severity: 'error',
      from: { path: '^(main|preload|renderer)/' },
      to: { path: '^(main|preload|renderer)/', pathNot: '^$1/' },
    },
    {
      name: 'circle',
      severity: 'error',
      from: {},
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only', 'dynamic-import'] } },
    },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    tsConfig: { fileName: 'tsconfig.json' },
    tsPreCompilationDeps: true,
    enhancedResolveOptions: {
      extensions: ['.ts', '.vue', '.js'],
      exportsFields: ['exports'],
      conditionNames: ['import', 'types'],
    },
  },
}
