/*
 * Drives useSelection on a real page through the two ways a choice can end: stepBack, and the page
 * going out of sight. Pages hides Rows with Activity, which keeps its state but cleans up its
 * effects, so the reset must come from the hook's own cleanup.
 */
import { Activity, useState } from 'react';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { stepBack } from '#core/navigation/navigator.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { showForTest } from '../testing.tsx';
import { useSelection } from './selection.ts';

function Rows() {
  const { isActive, selectedIds, begin } = useSelection();
  return <AppButton label={isActive ? `chosen: ${selectedIds}` : 'none'} onPress={() => begin('bread')} />;
}

function Pages() {
  const [isHome, setHome] = useState(false);
  return (
    <>
      <AppButton label="Turn" onPress={() => setHome(!isHome)} />
      <Activity mode={isHome ? 'hidden' : 'visible'}>
        <Rows />
      </Activity>
    </>
  );
}

test('a choice ends with the way back, which stays on the page, and with the page', async () => {
  showForTest(<Pages />);
  const chosen = page.getByRole('button', { name: 'chosen: bread' });
  const none = page.getByRole('button', { name: 'none' });
  await none.click();
  await expect.element(chosen).toBeVisible();
  expect(stepBack()).toBe(true);
  // Still finding the button shows that the step back ended the choice and left Rows in place.
  await none.click();
  await expect.element(chosen).toBeVisible();

  const turn = page.getByRole('button', { name: 'Turn' });
  await turn.click();
  // The first press hides Rows, the second shows it again with whatever state survived.
  await turn.click();
  await expect.element(none).toBeVisible();
});
