// "رضا و مینا روی هم چقدر بدهکارن", "اگه رضا و مینا همه رو بدن چند میاد دستمون": of some people, what comes to one sum.
import type { Basis } from '#server/features/plan/basis.ts';
import type { Reading } from '../../reading.ts';
import { type Answer, listed } from '../../tool.ts';
import { entriesOf } from './entries.ts';

/**
 * Either a word for everything in one sum, or an "if" with "they give", "they bring" or "they give
 * back" somewhere after it, which counts without such a word.
 */
const together =
  /(?<!\p{L})(?:رو\s?ی?\s?هم|سر\s?جمع|جمعا|مجموعا|کلا)(?!\p{L})|(?<!\p{L})اگ[هر]\s.*(?<!\p{L})(?:پس )?(?:بدن|بدهند|بیارن|برگردونن)(?!\p{L})/u;
const weOwe = /بدهکار(?:یم|م)(?!\p{L})|بدهی(?:مون|مان|م)(?!\p{L})/u;

export function owedTogether(basis: Basis, { text, pieces, amounts, times }: Reading): Answer | undefined {
  const { t, money } = basis;
  // A set, so somebody named twice is still one person for the check below.
  const people = new Set(
    pieces.flatMap(({ named, parts }) =>
      [...named, ...parts].flatMap(({ kind, name }) => (kind === 'person' ? name : [])),
    ),
  );
  if (people.size < 2 || amounts.length + times.length > 0 || !together.test(text) || weOwe.test(text)) return;
  // An entry without who is matched by its name. Cheques, closed entries and what goes out are
  // left aside, since the answer tells only what these people still owe the speaker.
  const owed = entriesOf(basis).filter(
    ({ kind, isOpen, flow, name, who = name }) => kind !== 'cheque' && isOpen && flow === 'in' && people.has(who),
  );
  if (owed.length < 2) return;
  const sum = money.ofRials(owed.reduce((total, { left }) => total + left, 0));
  const lines = owed.map(({ name, who = name, left }) => `${who}: ${money.ofRials(left)}`);
  const head = t(`روی هم ${sum} به تو بدهکارند.`, `They owe you ${sum} in all.`, `عليهم لك ${sum} إجمالًا.`);
  return {
    text: [head, listed(lines)].join('\n\n'),
    links: [{ title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' }],
  };
}
