// "حقوق نرگس میره تو کدوم حساب": where money comes in.
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { accountOf } from '../movements/payment.ts';
import { ofTitles, titlesOf } from '../movements/pick.ts';
import { entriesOf, ever, type Query } from '../movements/query.ts';

const asksWhere = /(?:به|تو|توی)\s(?:کدو?ا?م|چه)\s(?:حساب|کارت)/u;

/**
 * Answers only when the question asks where money goes in; undefined leaves it unanswered here.
 */
export function intoWhichAccount(question: Question): Answer | undefined {
  const { basis, pieces, reading, text } = question;
  const [piece, ...others] = pieces;
  // An unknown word in the reading stops it too, so no account is told for something half
  // understood.
  if (!piece || !asksWhere.test(text) || reading.unknown.length > 0) return;
  // Only titles that each piece has in common stay. With a single piece there are no others, so
  // all its titles stay.
  const shared = piece.titles.filter((title) => others.every(({ titles }) => titles.includes(title)));
  const titles = titlesOf(basis, shared, 'daramad');
  if (titles.length === 0) return;
  const picks = [ofTitles(piece.said, titles)];
  const query: Query = {
    ...{ basis, flow: 'daramad', picks, without: [] },
    ...{ least: 0, most: Number.POSITIVE_INFINITY },
  };
  const period = ever(basis);
  return accountOf({ question, basis, query, period, entries: entriesOf(query, period), on: '', isSpent: false });
}
