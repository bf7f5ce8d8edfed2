// An answer of the office comes before any figure. Which of the questions that the app itself offers would it take?
import { appLanguages, type TextTriple } from '#core/model/language.ts';
import type { Knowledge } from '#core/model/records/assistant-knowledge.ts';
import type { Database } from '#server/store/database.ts';
import { knownAnswer, withOnly } from '../knowledge.ts';
import { offered } from '../offered.ts';
import { inSlices } from '../slices.ts';

const questions = offered.flatMap(({ text }) => text.map((asked, at) => ({ asked, language: appLanguages[at]! })));
type Question = (typeof questions)[number];

/** As if their vectors had been built already. */
function takes(db: Database, items: readonly Knowledge[]) {
  const only = withOnly(
    db,
    items.map((item) => ({ ...item, model: item.model || 'any' })),
  );
  return ({ asked, language }: Question) => knownAnswer(only, asked, language, 'staff') !== undefined;
}

function warningOf([first, ...others]: readonly Question[]): TextTriple | undefined {
  if (!first) return;
  const { asked } = first;
  const count = others.length;
  return count === 0
    ? [
        `هر که بپرسد «${asked}» از این پس جواب تو را می‌گیرد، نه رقم‌های خودش را.`,
        `Whoever asks “${asked}” gets your answer from now on, not their own figures.`,
        `من يسأل «${asked}» سيحصل من الآن على جوابك، لا على أرقامه.`,
      ]
    : [
        `هر که بپرسد «${asked}» یا ${count} سؤال دیگر، از این پس جواب تو را می‌گیرد، نه رقم‌های خودش را.`,
        `Whoever asks “${asked}” or ${count} other questions gets your answer from now on, not their own figures.`,
        `من يسأل «${asked}» أو ${count} أسئلة أخرى سيحصل من الآن على جوابك، لا على أرقامه.`,
      ];
}

/** Undefined where people get the same figures as before. */
export function takenByOne(db: Database, before: readonly Knowledge[], after: Knowledge): TextTriple | undefined {
  const taken = questions.filter(takes(db, [after]));
  return warningOf(taken.length > 0 ? taken.filter((question) => !takes(db, before)(question)) : taken);
}

/** The same for a whole table, a few questions at a time. */
export async function takenByMany(
  db: Database,
  before: readonly Knowledge[],
  after: readonly Knowledge[],
): Promise<TextTriple | undefined> {
  const [took, take] = [takes(db, before), takes(db, after)];
  const isNew = await inSlices(questions, (question) => take(question) && !took(question));
  return warningOf(questions.filter((_, at) => isNew[at]));
}
