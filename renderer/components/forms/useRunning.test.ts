/*
 * Drives `useRunning` with promises that are settled by hand, to see each state between its steps.
 */
import { createApp, effectScope } from 'vue'
import { expect, test } from 'vitest'
import { whileAsked } from '@/core/asked'
import { useRunning } from './useRunning'

test('a button runs once at a time, and rests its wheel while the user is asked', async () => {
  // Filled in order of the calls: 0 is the earlier question, which stays open, 1 the question
  // within the run, 2 the work after it.
  const steps: (() => void)[] = []
  const next = () => new Promise<void>((done) => steps.push(done))
  let runs = 0
  const work = async () => {
    runs++
    await whileAsked(next())
    await next()
  }
  const button = createApp({}).runWithContext(() => effectScope().run(() => useRunning(work)))!
  // What was asked before has nothing to do with it.
  void whileAsked(next())
  const run = button.run()
  void button.run()
  expect([runs, button.running.value]).toEqual([1, false])
  steps[1]!()
  // Lets the pending promise callbacks run, so that the work reaches its second wait and
  // `steps[2]` exists.
  await new Promise((done) => setTimeout(done))
  expect(button.running.value).toBe(true)
  steps[2]!()
  await run
  expect(button.running.value).toBe(false)
})
