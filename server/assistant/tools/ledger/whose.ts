// Which debts and loans are meant by a name that stands alone: "آقا رضا", "خانم صالحی", "آقای آسانسور", "وام ماشینمون".
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { meaningsOf, mistyped, sameWord } from '../../lexicon/same-words.ts';
import { isGivenName, isTitle } from '../../words/people.ts';
import { spelled, wordsOf } from '../../words/spelling.ts';
import { lineOfShare, sharedWith } from '../things/groups.ts';
import type { Entry } from './entries.ts';

const listed = (words: string) => new Set(words.trim().split(/\s+/).map(spelled));

/** "آقا رضا", "دوستم مینا"; "خواهر مینا" is somebody else. */
const beside = listed(`
  آقا اقا خانوم خانمم خانومم السید جان جون عزیز حاج حاجی حجی مش سید استاد اوس اوستا اون این یارو سهم پول طلب بدهی قرض برای بابت تعمیر
  به از با رو را که هم مال واسه برا تو هنوز قسط قسطش قسطشو قرضش قرضشو پولش پولشو بدهیش طلبش
  دوستم رفیقم همکارم شاگردم همسایمون همسایه‌مون`);
const ofAnyLoan = listed(
  'وام وامی وام‌ها قرض قسط قسطی قسطا قسط‌ها اقساط تسهیلات سلفه بدهی خرید بانک همه همه‌ی کل و به از با رو را که هم مال واسه برا برای بابت این اون ماهی ماهانه هنوز',
);

const namesIn = (name: string, general: ReadonlySet<string>): readonly string[] =>
  wordsOf(name).flatMap(({ word }) => (general.has(word) || isTitle(word) ? [] : word));

/** "رضای", "فتحیو", "فتحیه"; "رضایی" and "نوری" are other names than "رضا" and "نور". */
const isCalled = (called: ReadonlySet<string>, word: string): boolean =>
  [word, word.replace(/(?<=ا)(?:ی|ست)$|(?<=ی)ه$|و$/u, '')].some((one) => called.has(sameWord(one)));

const isAbout = (noted: ReadonlySet<string>, word: string): boolean => {
  const said = new Set(meaningsOf(word));
  return [...noted].some(
    (one) => !beside.has(one) && meaningsOf(one).some((form) => form.length > 2 && said.has(form)),
  );
};

const isBetweenPeople = ({ kind, who }: Entry) => kind !== 'loan' || who !== undefined;

/** What is open with somebody first, else what was; a cheque only where there is nothing else. */
export function withWhom(all: readonly Entry[], name: string): readonly Entry[] {
  const names = namesIn(name, beside);
  const isMeant = (entry: Entry, word: string) => isCalled(entry.called, word) || isAbout(entry.noted, word);
  const ofAll = all.filter(
    (entry) => isBetweenPeople(entry) && names.length > 0 && names.every((word) => isMeant(entry, word)),
  );
  // "رضا امیر" are two, of whom one may live here.
  const isOfTwo = ofAll.length === 0 && names.length === 2 && names.every(isGivenName);
  const meant = isOfTwo
    ? all.filter((entry) => isBetweenPeople(entry) && names.some((word) => isMeant(entry, word)))
    : ofAll;
  const [debts, cheques] = [
    meant.filter(({ kind }) => kind !== 'cheque'),
    meant.filter(({ kind }) => kind === 'cheque'),
  ];
  const open = [debts, cheques].map((some) => some.filter(({ isOpen }) => isOpen)).find(({ length }) => length > 0);
  return open ?? (debts.length > 0 ? debts : cheques);
}

/** All that the household pays off, where only "وام" was said; "وام امیر" is paid from his account. */
export function loansCalled({ recordsOf }: Basis, all: readonly Entry[], name: string): readonly Entry[] {
  const names = namesIn(name, ofAnyLoan);
  const loans = all.filter(({ kind }) => kind === 'loan');
  if (names.length === 0) return loans.filter(({ isOpen, flow }) => isOpen && flow === 'out');
  const accounts = new Map(recordsOf('hesab-banki', HesabBanki).map((one) => [one.id, one.name]));
  const scored = loans.map((loan) => {
    const payer = loan.flow === 'out' ? (accounts.get(loan.accountId ?? '') ?? '') : '';
    const isSaid = (word: string) =>
      [mistyped(word) ?? word, ...meaningsOf(word)].some((one) => loan.called.has(one)) ||
      (isGivenName(word) && wordsOf(payer).some((one) => one.word === word));
    return { loan, score: names.filter(isSaid).length };
  });
  const best = Math.max(1, ...scored.map(({ score }) => score));
  return scored.filter(({ score }) => score === best).map(({ loan }) => loan);
}

/** "آقا رضا" is "رضا" of a group. */
export function isNamed(called: string, name: string): boolean {
  const own = new Set(wordsOf(called).map(({ word }) => sameWord(word)));
  const names = namesIn(name, beside);
  return names.length > 0 && names.every((word) => isCalled(own, word));
}

/** Who shares bills with the household, and has no other debt. */
export const sharesWith = (basis: Basis, name: string): readonly string[] =>
  [true, false]
    .flatMap((isMine) => sharedWith(basis, isMine))
    .filter((share) => isNamed(share.name, name))
    .map((share) => lineOfShare(basis, share));
