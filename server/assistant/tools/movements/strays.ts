// "داروخانه" stands among the medicines, and sometimes under "سایر هزینه‌ها": what is told of a category leaves that out, and says so.
import { isUnfiled } from '#core/model/advice/meaning.ts';
import { joinedList } from '#core/model/language.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { sameWord } from '../../lexicon/same-words.ts';
import { spelled, wordsOf } from '../../words/spelling.ts';
import { type Asked, categoryName, titleOf } from './naming.ts';
import { ofTitles, type Picked } from './pick.ts';
import { type Entry, entriesOf, sumOf } from './query.ts';

const idsOf = ({ kind, ids, parts = [] }: Picked): readonly string[] =>
  kind === 'category' ? (ids ?? parts.flatMap(idsOf)) : [];

/** What the household files nowhere but there, where it files it at all. */
function titlesOnlyIn({ db, owner, categories }: Basis, ids: ReadonlySet<string>): readonly string[] {
  const rows = db.sql.all`
    SELECT DISTINCT doc ->> 'description' AS title, doc ->> 'categoryId' AS id FROM record
    WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL AND doc ->> 'description' <> ''`;
  return [...Map.groupBy(rows, ({ title }) => `${title}`)].flatMap(([title, filed]) => {
    const own = filed.map(({ id }) => `${id ?? ''}`).filter((id) => !isUnfiled(id, categories));
    return own.length > 0 && own.length < filed.length && own.every((id) => ids.has(id)) ? [title] : [];
  });
}

/** They begin many titles that have nothing to do with each other. */
const general = /^(?:خرید|شارژ|قبض|خانه|بیمه|تعمیر|کارت|سرویس)$/u;

/** "لباس بچه" is filed with the children, and not with the clothes. */
export function filedElsewhere(asked: Asked): string | undefined {
  const apart = apartFrom(asked);
  const { basis, query, period, entries } = asked;
  return apart && besideThat(basis, entriesOf({ ...query, picks: [apart] }, period), entries);
}

/** What bears the word that was said, and is filed somewhere else. */
export function apartFrom({ question, basis, query }: Asked): Picked | undefined {
  const [piece, ...others] = question.pieces;
  const [pick, ...more] = query.picks;
  const word = piece && sameWord(spelled(piece.said));
  const isCategory = pick?.kind === 'category' && pick.id !== undefined && !pick.place;
  if (!word || !isCategory || others.length + more.length > 0 || general.test(word) || query.flow !== 'hazine') return;
  const titles = piece.titles.filter((title) => sameWord(wordsOf(title)[0]?.word ?? '') === word);
  if (titles.length === 0) return;
  const titled = ofTitles(piece.said, titles);
  return {
    ...titled,
    fits: (one) => titled.fits(one) && !pick.fits(one) && !isUnfiled(one.categoryId, basis.categories),
  };
}

/** A mean is told of so many months, and what lies beside it has to be one too. */
interface Share {
  readonly unit: string;
  readonly parts: number;
}

export function straysOf(
  { basis, query, period, entries }: Pick<Asked, 'basis' | 'query' | 'period' | 'entries'>,
  share?: Share,
): string | undefined {
  const ids = new Set(query.picks.flatMap(idsOf));
  if (ids.size === 0 || query.picks.some(({ place }) => place) || query.flow !== 'hazine') return;
  const titles = titlesOnlyIn(basis, ids);
  if (titles.length === 0) return;
  const known = new Set(titles);
  const stray: Picked = {
    ...{ kind: 'title', name: '', titles },
    fits: (one) =>
      known.has(one.description ?? '') &&
      isUnfiled(one.categoryId, basis.categories) &&
      !query.picks.some((pick) => pick.fits(one)),
  };
  return besideThat(basis, entriesOf({ ...query, picks: [stray] }, period), entries, share);
}

function besideThat(
  basis: Basis,
  found: readonly Entry[],
  entries: readonly Entry[],
  { unit, parts }: Share = { unit: '', parts: 1 },
): string | undefined {
  if (found.length === 0) return;
  const { t, money } = basis;
  const [sum, all] = [sumOf(found), sumOf(found) + sumOf(entries)].map((rials) => {
    const one = money.ofRials(Math.round(rials / parts));
    return unit ? t(`${unit} ${one}`, `${one} ${unit}`, `${one} ${unit}`) : one;
  });
  const names = [...new Set(found.map((entry) => titleOf(basis, entry)))];
  const quoted = joinedList(
    t,
    names.map((name) => t(`«${name}»`, `“${name}”`, `«${name}»`)),
  );
  const place = categoryName(basis, found[0]!.transaction.categoryId);
  return t(
    `${sum} ${quoted} هم زیر «${place}» ثبت شده؛ با آن ${all} می‌شود.`,
    `${sum} of ${quoted} stands under “${place}”: with it that makes ${all}.`,
    `${sum} من ${quoted} مسجّلة تحت «${place}»؛ ومعها المجموع ${all}.`,
  );
}
