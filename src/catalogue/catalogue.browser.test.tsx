import axe from 'axe-core';
import { expect, test } from 'vitest';
import { loadAllIcons } from '#core/ui/icons/icon.tsx';
import { showForTest } from '#core/ui/testing.tsx';
import { sampleFiles } from './sample-files.ts';

/** What is moved in has arrived; what goes round for ever is let go. */
async function settled() {
  await new Promise(requestAnimationFrame);
  const arriving = document.getAnimations().filter(({ effect }) => effect?.getComputedTiming().endTime !== Infinity);
  await Promise.allSettled(arriving.map(({ finished }) => finished));
}

// Every widget in every state that it shows in the catalogue: names, roles and structure as screen readers need them.
test.each(sampleFiles)('the samples of $name can be used without seeing them', async ({ load }) => {
  const samples = await load();
  await loadAllIcons();
  showForTest(
    <main>
      <h1>Samples</h1>
      {Object.entries(samples).map(([name, Sample]) => (
        <Sample key={name} />
      ))}
    </main>,
    'fa',
  );
  await settled();
  const { violations } = await axe.run(document.body, {
    // Colours are the palette's business; pages in miniature repeat landmarks and headings.
    runOnly: ['wcag2a', 'wcag2aa'],
    rules: { 'color-contrast': { enabled: false } },
  });
  expect(
    violations.map(({ id, nodes }) => `${id}: ${nodes.map((node) => node.html.slice(0, 200)).join('\n')}`),
  ).toEqual([]);
});
