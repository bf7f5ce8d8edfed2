/*
 * Checks how the server's templates and plans are read, and how a plan becomes the draft of a
 * goal. Templates lead to questions and their usual answers; a proposal leads to amounts in tomans
 * or rials.
 */
import { expect, test } from 'vitest';
import { draftOfProposal, readProposal, readTemplates, usualAnswers, withAnswer } from './templates.ts';

test('what cannot be asked is left out, and the goals that everybody knows come first', () => {
  const question = (kind: string, more = {}) => ({ key: kind, label: kind, kind, ...more });
  const questions = [
    question('choice', { options: [{ value: ' ' }, { value: ' x ', label: '' }] }),
    question('choice', { key: 'empty', options: [] }),
    question('bool', { required: 'true', default: false }),
    question('riddle'),
  ];
  const templates = readTemplates({
    templates: [{ key: 'moon', title: 'Moon' }, { key: 'car', title: 'Car', questions }, { key: 'ring' }],
  });
  // 'ring' has no title and drops out; 'car' is a known key, so it moves ahead of 'moon'.
  expect(templates.map(({ key }) => key)).toEqual(['car', 'moon']);
  // The blank option and the choice without options are gone, an empty label falls back to its
  // value, and an unknown kind is asked as text.
  expect(templates[0]!.questions).toMatchObject([
    { kind: 'choice', options: [{ value: 'x', label: 'x' }], isRequired: false },
    { kind: 'boolean', isRequired: true },
    { kind: 'text' },
  ]);
  const answers = usualAnswers(templates[0]!);
  // A usual answer of false is kept, because only null means that there is none.
  expect(answers).toEqual({ bool: false });
  expect(withAnswer(answers, templates[0]!.questions[1]!, null)).toEqual({});
});

/**
 * By default the plan is affordable: both the capacity and the monthly amount are at least 1 rial.
 */
const proposal = (more = {}) => readProposal({ targetRial: 12e6, monthlyRial: 1e6, capacityRial: 4e6, ...more });

test.each([
  ['whole tomans', {}, { vahedType: 'toman', meghdar: '1200000', mahaneBarname: '100000' }],
  ['an odd rial', { monthlyRial: 1_000_001 }, { vahedType: 'rial', meghdar: '12000000', mahaneBarname: '1000001' }],
  [
    'the day that was named, while nobody knows what a month leaves',
    { capacityRial: 0, deadline: '2027-01-01' },
    { mahaneBarname: null, tarikhHadaf: new Date(2027, 0, 1).toISOString() },
  ],
  [
    'another unit, as it was sent',
    { draft: { vahedType: 'daraei', vahedId: 'gold', meghdar: '12.5' } },
    { vahedType: 'daraei', vahedId: 'gold', meghdar: '12.5' },
  ],
])('the goal of a plan: %s', (_, more, draft) => {
  // One amount that does not divide by ten keeps both in rials, so 1,000,001 also leaves the
  // target at 12,000,000.
  expect(draftOfProposal(proposal(more), 'car')).toMatchObject(draft);
});
