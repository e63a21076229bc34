import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import ts from 'typescript'
import { expect, test } from 'vitest'
import { codes, lists } from './codes'

test('every field that the records declare as a number is known as one, ids aside, and so is every list that is always there', () => {
  const files = readdirSync(import.meta.dirname).map((name) => join(import.meta.dirname, name))
  const program = ts.createProgram(files, { strict: true, noLib: true })
  const checker = program.getTypeChecker()
  const declared = {
    number: new Set<string>(),
    text: new Set<string>(),
    list: new Set<string>(),
    other: new Set<string>(),
  }
  function read(node: ts.Node) {
    if (ts.isPropertySignature(node) && node.type) {
      // One that may be missing says nothing.
      if (!ts.isArrayTypeNode(node.type)) declared.other.add(node.name.getText())
      else if (!node.questionToken) declared.list.add(node.name.getText())
      const type = checker.getTypeAtLocation(node.type)
      const may = (flag: ts.TypeFlags) => (type.isUnion() ? type.types : [type]).some(({ flags }) => flags & flag)
      const isNumber = may(ts.TypeFlags.NumberLike)
      // What may be either is read either way.
      if (isNumber !== may(ts.TypeFlags.StringLike)) declared[isNumber ? 'number' : 'text'].add(node.name.getText())
    }
    ts.forEachChild(node, read)
  }
  for (const file of files) read(program.getSourceFile(file)!)
  const unknown = [...declared.number].filter(
    (name) => !codes.has(name) && !declared.text.has(name) && !/id$/i.test(name),
  )
  expect(declared.number).toContain('quoteType')
  expect(unknown).toEqual([])
  expect([...declared.list].filter((name) => !declared.other.has(name)).sort()).toEqual([...lists].sort())
})
