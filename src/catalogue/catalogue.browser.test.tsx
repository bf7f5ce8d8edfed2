import axe from 'axe-core';
import { expect, test } from 'vitest';
import { loadAllIcons } from '#core/ui/icons/icon.tsx';
import { showForTest } from '#core/ui/testing.tsx';
import { sampleFiles } from './sample-files.ts';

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
  await new Promise((settled) => setTimeout(settled, 500));
  const { violations } = await axe.run(document.body, {
    // Colours are the palette's business; pages in miniature repeat landmarks and headings.
    runOnly: ['wcag2a', 'wcag2aa'],
    rules: { 'color-contrast': { enabled: false } },
  });
  expect(
    violations.map(({ id, nodes }) => `${id}: ${nodes.map((node) => node.html.slice(0, 200)).join('\n')}`),
  ).toEqual([]);
});
