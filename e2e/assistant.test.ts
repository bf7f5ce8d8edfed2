import { expect } from 'vitest';
import { test, world } from './road.ts';

test('what the assistant proposes is written down with a yes, and once, also after a reload', async ({ phone }) => {
  const { page } = phone;
  const mobile = '09121110335';
  await phone.signIn(mobile);
  const chat = page.locator('[data-chat]');
  const kept = () => world.recordsOf(mobile, 'transaction').map(({ mablagh }) => mablagh);

  await page.goto('/app/assistant/chat?new=1');
  await page.getByRole('textbox', { name: 'از دستیار بپرس…' }).fill('۲۵۰ هزار تومن ناهار خرج کردم');
  await page.getByRole('button', { name: 'فرستادن' }).click();
  await chat.getByText('۲۵۰٬۰۰۰ تومان').waitFor();
  expect(kept()).toEqual([]);
  await page.reload();
  await chat.getByRole('button', { name: 'ثبت کن' }).dblclick();
  await chat.getByText('ثبت شد').waitFor();
  await expect.poll(kept).toEqual(['250000']);
});
