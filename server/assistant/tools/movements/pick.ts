// What a name in a question about money means: a category with all below it, an account, or titles under which was paid.
import { toLatinDigits } from '#core/model/format.ts';
import { installmentCategoryId } from '#core/model/installments/category.ts';
import { isCopyOf } from '#core/model/misc-category.ts';
import { isNeed } from '#core/model/plan/spending.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named, Piece } from '../../household.ts';
import { meaningsOf } from '../../lexicon/same-words.ts';
import { type Question, Unclear } from '../../question.ts';
import { isAccount } from '../../reading.ts';
import { standingAlone, withoutOwner } from '../../words/endings.ts';
import { isGivenName } from '../../words/people.ts';
import { spelled, type Word, wordsOf } from '../../words/spelling.ts';

export interface Picked {
  readonly kind: 'category' | 'account' | 'title';
  readonly name: string;
  /** The category, where it is one. */
  readonly id?: string;
  /** The category with those below it, or the account. */
  readonly ids?: readonly string[];
  /** Only these have to be looked through. */
  readonly titles?: readonly string[];
  /** What belongs to the same journey. */
  readonly journey?: Picked;
  /** All that was paid on the way. */
  readonly isJourney?: boolean;
  /** What is looked at where a time has none of it. */
  readonly instead?: Picked;
  /** For whom it was, which no record tells. */
  readonly unsaid?: string;
  /** That was said as one of several things. */
  readonly isListed?: boolean;
  /** The words are all of a title. */
  readonly isWhole?: boolean;
  readonly fits: (transaction: Transaction) => boolean;
  /** It was paid for others, and never for whom was named. */
  readonly isNever?: boolean;
  /** Only what was paid from there. */
  readonly place?: string;
  /** What it is made of. */
  readonly parts?: readonly Picked[];
  /** The category that has the word in its name and holds more than that. */
  readonly wider?: Picked;
}

/** The category and those directly below it, as its page lists them. */
const branchOf = ({ categories }: Basis, id: string): ReadonlySet<string> =>
  new Set([id, ...[...categories.values()].filter(({ parentId }) => parentId === id).map((child) => child.id)]);

export function ofCategory(basis: Basis, { id, name }: Pick<Named, 'id' | 'name'>): Picked {
  const branch = branchOf(basis, id);
  return { kind: 'category', id, ids: [...branch], name, fits: ({ categoryId }) => branch.has(categoryId ?? '') };
}

const ofAccount = ({ id, name }: Named): Picked => ({
  kind: 'account',
  ids: [id],
  name,
  fits: ({ hesabBankiId }) => hesabBankiId === id,
});

const purses = [
  ['account', /^کیف/],
  ['savings', /^پس/],
] as const;
/** "از کیف پولم چقدر رفت", "از پس‌انداز چقدر خرج کردیم" */
export function purseOf({ reading: { heard, words }, basis, has }: Question): Picked | undefined {
  const said = purses.find(([mark, name]) =>
    heard.some(({ marks, from }) => marks.includes(mark) && name.test(words[from]!.word)),
  );
  const [purse, ...others] = said
    ? basis.recordsOf('hesab-banki', HesabBanki).filter(({ name }) => said[1].test(name))
    : [];
  if (!said || !purse || others.length > 0) return;
  has(said[0]);
  return ofAccount({ kind: 'account', id: purse.id, name: purse.name });
}

const fromCard = /(?<!\p{L})از کارت(?! به)(?!\p{L})/u;
/** "دیروز از کارت چقدر رفت" is what went from any card, and not what was paid in cash. */
export function cardsOf({ reading: { text }, basis, has }: Question): Picked | undefined {
  if (!fromCard.test(text)) return;
  const cards = basis.recordsOf('hesab-banki', HesabBanki).filter(({ noe }) => noe === 'card');
  if (cards.length === 0) return;
  has('account');
  const parts = cards.map(({ id, name }) => ofAccount({ kind: 'account', id, name }));
  return {
    kind: 'account',
    ids: cards.map(({ id }) => id),
    name: basis.t('کارت‌ها', 'the cards', 'البطاقات'),
    parts,
    fits: (one) => parts.some((part) => part.fits(one)),
  };
}

export function ofTitles(said: string, titles: readonly string[]): Picked {
  const all = new Set(titles);
  const isWhole = titles.length === 1 && [spelled(said), withoutOwner(spelled(said))].includes(spelled(titles[0]!));
  return { kind: 'title', name: said, titles, isWhole, fits: ({ description }) => all.has(description ?? '') };
}

/** "لبنیات", "مدرسه‌ی هستی": what is written down under several titles, and the rest of a category that holds nothing else. */
function ofKind(basis: Basis, { said, titles, parts }: Piece, type: string): Picked | undefined {
  const all = titlesOf(basis, titles, type);
  const named = parts.find(({ kind, id }) => kind === 'category' && basis.categories.get(id)?.type === type);
  const category = named && ofCategory(basis, named);
  const known = new Set(all);
  const isTitled = ({ description }: Transaction) => known.has(description ?? '');
  if (all.length === 0 && !category) return;
  return {
    ...{ kind: 'category', name: said, fits: (one) => isTitled(one) || category?.fits(one) === true },
    parts: [
      ...all.map((title) => ofTitles(title, [title])),
      ...(category ? [{ ...category, fits: (one: Transaction) => category.fits(one) && !isTitled(one) }] : []),
    ],
    ...(!category && { titles: all }),
  };
}

/** "کارتی که آخرش ۴۴۱۲ بود": titles that bear the number. */
export function numbered({ db, owner }: Basis, number: number): Picked | undefined {
  const titles = db.sql.all`
    SELECT DISTINCT doc ->> 'description' AS title FROM record
    WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL AND doc ->> 'description' GLOB '*[0-9۰-۹]*'`
    .map(({ title }) => title as string)
    .filter((title) => toLatinDigits(title).includes(`${number}`));
  return titles.length > 0 ? ofTitles(titles[0]!, titles) : undefined;
}

/** Those of the titles under which something was paid, or came in. */
export const titlesOf = ({ db, owner }: Basis, titles: readonly string[], flow: string): readonly string[] =>
  db.sql.all`
    SELECT value FROM json_each(${JSON.stringify(titles)}) WHERE EXISTS (
      SELECT 1 FROM record WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL
        AND doc ->> 'description' = value AND doc ->> 'transactionType' = ${flow})`.map(({ value }) => value as string);

/** What the categories are called under which these titles were paid, or came in. */
export const categoriesOf = ({ db, owner, categories }: Basis, titles: readonly string[], flow: string) =>
  db.sql.all`
    SELECT DISTINCT doc ->> 'categoryId' AS id FROM record
    WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL AND doc ->> 'transactionType' = ${flow}
      AND doc ->> 'description' IN (SELECT value FROM json_each(${JSON.stringify(titles)}))`.map(
    ({ id }) => categories.get(`${id}`)?.name ?? '',
  );

/** All categories that the household called needs, or wants. */
export function judged({ categories, t }: Basis, asNeed: boolean): Picked {
  const ids = new Set([...categories.keys()].filter((id) => isNeed(id, categories) === asNeed));
  return {
    kind: 'category',
    ids: [...ids],
    name: asNeed ? t('نیازها', 'needs', 'الضروريات') : t('خواسته‌ها', 'wants', 'الرغبات'),
    fits: ({ categoryId }) => ids.has(categoryId ?? ''),
  };
}

export const insuranceOfCars = /شخص.?ثالث|بیمه.* (?:خودرو|ماشین|بدنه)/;
export const isOfCars = (word: string): boolean => meaningsOf(spelled(word)).includes('خودرو');
export const isCar = ({ name }: Picked): boolean => isOfCars(name);
/** "بیمه‌ی ماشین" is what was paid under its own name. */
export const ofCars = (pick: Picked, name: string): Picked => ({
  kind: 'title',
  name,
  fits: (one) => pick.fits(one) && insuranceOfCars.test(one.description ?? ''),
});

/** What was paid for loans: under their category, or as their installments. */
export function paidForLoans(basis: Basis): Picked {
  const shares = booksFor(basis, basis.now)
    .plans.flatMap(({ items }) => items)
    .flatMap(({ transactions }) => transactions.map(({ transactionId }) => transactionId));
  const paid = new Set(shares);
  const own = [...basis.categories.values()].find((category) => isCopyOf(category, installmentCategoryId))?.id;
  return {
    kind: 'category',
    name: basis.t('قسط‌ها', 'installments', 'الأقساط'),
    fits: ({ id, categoryId }) => paid.has(id) || (own !== undefined && categoryId === own),
  };
}

/** "ترجمه نرگس": whose it was shows by the account that bears the name. */
export function ownerOf({ parts }: Piece): Picked | undefined {
  const [account, ...others] = parts.filter(({ kind }) => kind === 'account');
  return account && others.length === 0 ? ofAccount(account) : undefined;
}

/** "تعمیر ماشین" is the one category that has both words in its name. */
export function categoryOfBoth({ basis }: Question, one: Piece, other: Piece, type: string): Picked | undefined {
  const of = ({ named, parts }: Piece) =>
    [...named, ...parts].filter(({ id }) => basis.categories.get(id)?.type === type);
  const ids = new Set(of(one).map(({ id }) => id));
  const [found, ...others] = of(other).filter(({ id }) => ids.has(id));
  return found && others.length === 0 ? ofCategory(basis, found) : undefined;
}

/** As it is written in a title, or as it stands alone: "گوشتو" is "گوشت". */
const nameOf = (said: string, titles: readonly string[]): string =>
  [said, said.replace(/و$/u, '')].find((name) => titles.some((title) => title.includes(name))) ?? standingAlone(said);

const forWhom = new Set(['برای', 'برا', 'واسه', 'بابت', 'for'].map(spelled));
const hisDeed = ({ word }: Word) => /^(?:کرده?|میکنه|خریده|داده|میده)$/.test(word);

export function pickOf(question: Question, piece: Piece, type: 'hazine' | 'daramad'): Picked | undefined {
  const { basis, chosen } = question;
  if (piece.isKind) return ofKind(basis, piece, type);
  const isOfType = ({ id }: Named) => basis.categories.get(id)?.type === type;
  const of = (kind: Named['kind'], among: readonly Named[]) => among.filter((one) => one.kind === kind);
  const [category, ...others] = of('category', piece.named).filter(isOfType);
  if (category && others.length === 0) return ofCategory(basis, category);
  const paidUnder = titlesOf(basis, piece.titles, type);
  // "عیدی" is what was given at the feast, and not the nuts for it.
  const gifts = wordsOf(piece.said).flatMap(({ word }) => (word.endsWith('ی') ? word : []));
  const exact =
    gifts.length > 0
      ? paidUnder.filter((title) => gifts.every((gift) => wordsOf(title).some(({ word }) => word === gift)))
      : [];
  const recorded = exact.length > 0 ? exact : paidUnder;
  // "روغن عوض کردم" was a "تعویض روغن", and no cooking oil.
  const changed = question.reading.words.some(({ word }) => word === 'عوض')
    ? recorded.filter((title) => title.includes('تعویض'))
    : [];
  // "امیر چقدر خرج کرده" asks for what went out of his account.
  const { words, pieces, isOfAccounts } = question.reading;
  const isForHim = forWhom.has(words[piece.from - 1]?.word ?? '');
  const isHis =
    words.some(hisDeed) ||
    question.reading.heard.some(({ marks }) => marks.includes('spending')) ||
    // "از کارت نرگس بیشتر رفته یا امیر"
    pieces.some((one) => one !== piece && isAccount(question.reading, one));
  const isSpender =
    type === 'hazine' && pieces.every((one) => of('account', one.parts).length === 1) && isHis && !isForHim;
  const titles = changed.length > 0 ? changed : isSpender ? [] : recorded;
  // "کارت امیر" is his account, whatever else bears his name.
  const isOwn =
    titles.length === 0 || isAccount(question.reading, piece) || meaningsOf(spelled(piece.said)).includes('نقدی');
  const all = [...of('account', piece.named), ...(isOwn ? of('account', piece.parts) : [])];
  const accounts = [...new Map(all.map((one) => [one.id, one])).values()];
  // Nobody records who spent: whether somebody's account is meant has to be asked.
  const isEarner = type === 'daramad' && pieces.length > 1;
  // "آرایشگاه نرگس" is what she paid there.
  const isHisToo = pieces.length > 1 && isGivenName(spelled(piece.said));
  const isSure = accounts.length === 1 && (isOfAccounts || isSpender || isEarner || isHisToo);
  const account = isSure ? accounts[0] : accounts.find(({ id }) => id === chosen?.id);
  if (account) return ofAccount(account);
  // "Our wages in total" are what came in, and no account.
  const isIncome = type === 'hazine' && of('category', piece.named).length > 0;
  if (isIncome && accounts.length > 1 && question.reading.heard.some(({ marks }) => marks.includes('total'))) return;
  if (type === 'hazine' && question.reading.heard.some(({ marks }) => marks.includes('income'))) return;
  if (accounts.length > 0)
    throw new Unclear({
      prompt: basis.t('منظورت این حساب است؟', 'Do you mean this account?', 'هل تقصد هذا الحساب؟'),
      options: accounts.map(({ id, name }) => ({ kind: 'account', id, label: name })),
    });
  const parts = of('category', piece.parts).filter(isOfType);
  if (titles.length > 0) {
    const [wider] = parts.length === 1 ? parts : [];
    return { ...ofTitles(nameOf(piece.said, titles), titles), ...(wider && { wider: ofCategory(basis, wider) }) };
  }
  // "تفریح" is the whole branch, and none of its twigs.
  const root = parts.find((one) => parts.every(({ id }) => branchOf(basis, one.id).has(id)));
  if (root) return ofCategory(basis, root);
  if (parts.length > 1) {
    const chosenOne = parts.find(({ id }) => id === chosen?.id);
    if (chosenOne) return ofCategory(basis, chosenOne);
    throw new Unclear({ prompt: '', options: parts.map(({ id, name }) => ({ kind: 'category', id, label: name })) });
  }
}
