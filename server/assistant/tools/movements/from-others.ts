// What somebody gave the household, as far as a title says who it was.
import type { Piece } from '../../household.ts';
import { sameWord } from '../../lexicon/same-words.ts';
import type { Question } from '../../question.ts';
import { type Answer, listed } from '../../tool.ts';
import { formsOf } from '../../words/endings.ts';
import { type Word, wordsOf } from '../../words/spelling.ts';
import { lineOf } from './lists.ts';
import { linkTo } from './naming.ts';
import { pickOf, titlesOf } from './pick.ts';
import { type Entry, entriesOf, ever, type Query } from './query.ts';

/**
 * Cuts the lines and the ids in `about` alike, so that they name the same payments; the link gets
 * all that were found.
 */
const mostShown = 3;

/**
 * Looks for the giver in the descriptions of income. If nothing there bears the name, it says so
 * and falls back on the kind of income that was asked about.
 */
export function fromOthers(question: Question, [giver]: readonly Word[]): Answer | undefined {
  const { basis, reading } = question;
  if (!giver) return;
  const { t } = basis;
  const everything = { basis, flow: 'daramad' as const, without: [], least: 0, most: Number.POSITIVE_INFINITY };
  const period = question.period ?? ever(basis);
  // Both the name and the words of a description go through this, so two spellings or endings meet
  // in a shared form.
  const calledOf = (word: string) => formsOf(word).map(sameWord);
  // Forms of one or two letters would match too much. If no longer form is left, the set is empty
  // and no entry counts as from the giver.
  const names = new Set(calledOf(giver.word).filter((form) => form.length > 2));
  const isFrom = ({ transaction: { description } }: Entry) =>
    wordsOf(description ?? '').some(({ word }) => calledOf(word).some((form) => names.has(form)));
  const isOfIncome = (piece: Piece) =>
    titlesOf(basis, piece.titles, 'daramad').length > 0 ||
    piece.named.some(({ id }) => basis.categories.get(id)?.type === 'daramad');
  // Pieces that are no income are dropped, as they may belong to the giver or the verb and would
  // narrow the search to nothing.
  const picks = question.pieces.filter(isOfIncome).flatMap((piece) => pickOf(question, piece, 'daramad') ?? []);
  const query: Query = { ...everything, picks };
  const all = entriesOf(query, period);
  const own = all.filter(isFrom);
  question.takeAll();
  const name = reading.text.slice(giver.from, giver.to);
  // Empty picks let all income through, so `all` is shown only where a pick narrowed it. Otherwise
  // the answer is the bare sentence that nothing is recorded.
  const found = own.length > 0 ? own : picks.length > 0 ? all : [];
  const head =
    own.length > 0
      ? t(`از «${name}» این‌ها آمد:`, `From “${name}” there came:`, `من «${name}» وصل:`)
      : t(
          `واریزی‌ای به نام «${name}» ثبت نشده است.`,
          `No money is recorded as coming from “${name}”.`,
          `لا إيداع مسجل باسم «${name}».`,
        );
  const instead = t('این‌ها ثبت شده:', 'This is recorded:', 'المسجل:');
  return {
    text:
      found.length > 0
        ? [
            own.length > 0 ? head : `${head} ${instead}`,
            listed(found.slice(0, mostShown).map((entry) => lineOf(basis, entry))),
          ].join('\n\n')
        : head,
    about: found.slice(0, mostShown).map(({ transaction }) => transaction.id),
    links: [linkTo(query, period, found)],
  };
}
