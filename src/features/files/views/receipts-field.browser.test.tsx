/*
 * Mounts a form that holds three photos and deletes two of them in a row from the viewer, without
 * closing it in between. One must be left at the end.
 */
import { useState } from 'react';
import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { avatarPicture } from '#core/ui/avatars/avatar-picture.ts';
import { avatarPresets } from '#core/ui/avatars/avatar-presets.ts';
import { showForTest } from '#core/ui/testing.tsx';
import type { HeldPhoto } from '../store/receipts.ts';
import { ReceiptsField } from './receipts-section.tsx';

/**
 * The state setter takes the change functions of the field as they are, so each removal works on
 * the list the previous one left. Filtering the list from when the viewer opened would bring the
 * first photo back.
 */
function Form({ held }: { held: readonly HeldPhoto[] }) {
  const [photos, setPhotos] = useState(held);
  return <ReceiptsField onChanged={setPhotos} photos={photos} subject="transaction" />;
}

test('photos that are taken out of a form one after the other all stay out', async () => {
  const held = await Promise.all(
    avatarPresets.slice(0, 3).map(async (face) => ({ id: face.id, name: '', picture: await avatarPicture(face) })),
  );
  showForTest(<Form held={held} />);
  await page.getByRole('button', { name: 'View receipt' }).first().click();
  // Each counter is awaited before its deletion, so the second press cannot come before the viewer
  // has moved on.
  for (const counter of ['1 of 3', '1 of 2']) {
    await expect.element(page.getByText(counter)).toBeVisible();
    await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  }
  await userEvent.keyboard('{Escape}');
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();
  expect(page.getByRole('button', { name: 'View receipt' }).elements()).toHaveLength(1);
});
