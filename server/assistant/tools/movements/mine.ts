// "تاکسی من ماهی چنده": what went out of the account that bears the name of who speaks.
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Question } from '../../question.ts';
import { entriesOf, ever, type Query } from './query.ts';

const me = new Set(['من', 'خودم', 'بنده']);

export function ofMine({ reading, speaker, basis }: Question, query: Query): Query {
  const [pick, ...others] = query.picks;
  const isMine = reading.pieces.some(({ to }) => me.has(reading.words[to]?.word ?? ''));
  if (!isMine || !speaker || !pick || others.length > 0 || pick.kind === 'account' || pick.place) return query;
  const [account, ...more] = basis
    .recordsOf('hesab-banki', HesabBanki)
    .filter(({ name }) => name.split(/\s+/).includes(speaker));
  if (!account || more.length > 0) return query;
  const own = {
    ...pick,
    place: account.name,
    fits: (one: Parameters<typeof pick.fits>[0]) => pick.fits(one) && one.hesabBankiId === account.id,
  };
  // Clothes are bought for all of them from one account: then all is told, and that it is.
  const isApart = entriesOf({ ...query, picks: [own] }, ever(basis)).length > 0;
  const { ids: _, ...mine } = own;
  return { ...query, picks: [isApart ? mine : { ...pick, unsaid: speaker }] };
}
