/*
 * Provokes errors in four places, a throw and a rejected promise in the page, a throw in its
 * worker and a failing start, and reads back which reports the server holds. Each message carries
 * the mobile number, so the last check can tell whether it got into a report.
 */
import { expect } from 'vitest';
import { test, world } from './road.ts';

interface ErrorReport {
  readonly kind: string;
  readonly message: string;
}

async function reports(): Promise<readonly ErrorReport[]> {
  const answer = await fetch(`${world.home}/__local/telemetry?kind=error`);
  return ((await answer.json()) as { data: ErrorReport[] }).data;
}

test('an error reaches the server once, wherever it happens, and says nothing about the person', async () => {
  const { page, signIn } = await world.newPhone();
  const mobile = '09126000001';
  await signIn(mobile);
  await page.getByText('راه‌اندازی وارنو').waitFor();
  await page.evaluate((secret) => {
    // Thrown from a timer the error is uncaught in the page; thrown directly it would reject the
    // evaluate call instead.
    setTimeout(() => {
      throw new Error(`page of ${secret}`);
    });
    void Promise.reject(new Error(`promise of ${secret}`));
  }, mobile);
  await page.workers()[0]!.evaluate((secret) => {
    setTimeout(() => {
      throw new Error(`worker of ${secret}`);
    });
  }, mobile);
  await expect.poll(async () => (await reports()).length).toBe(3);

  await page.addInitScript((secret) => {
    // Session storage outlives a reload, so the start fails a single time and the retry can
    // succeed.
    if (sessionStorage.getItem('failed')) return;
    sessionStorage.setItem('failed', 'once');
    indexedDB.open = () => {
      throw new Error(`start of ${secret}`);
    };
  }, mobile);
  await page.reload();
  await page.getByRole('button', { name: 'تلاش دوباره' }).click();
  await expect.poll(async () => (await reports()).length).toBe(4);

  // All of them were meant.
  world.errors.splice(0);
  const all = await reports();
  for (const place of ['page', 'promise', 'worker', 'start']) {
    expect(all.filter(({ message }) => message.includes(`${place} of`))).toHaveLength(1);
  }
  expect(JSON.stringify(all)).not.toContain(mobile);
});
