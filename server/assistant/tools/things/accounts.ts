// Of an account: its bank and its number. What lies on it is told together with the others.
import { bankNames } from '#core/model/bank-names.ts';
import { memberOf } from '#core/model/json.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Question } from '../../question.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, namedHere, saidWith } from './thing.ts';

export function findAccount(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { t, recordsOf } = question.basis;
  const word = saidWith(sayings, 'account', 'savings');
  const { ids, pieces } = namedHere(question, 'account');
  const account = ids.size === 1 ? recordsOf('hesab-banki', HesabBanki).find(({ id }) => ids.has(id)) : undefined;
  if (!account) return;
  const { id, name, shomareCard } = account;
  const known = memberOf(bankNames, account.bank);
  const bank = known ? t(...known) : '';
  const facts: readonly Fact[] = [
    ['whose/who', () => t(`این حساب «${name}» است.`, `This account is “${name}”.`, `هذا الحساب هو «${name}».`)],
    [
      'lender',
      () =>
        bank
          ? t(`«${name}» در بانک ${bank} است.`, `“${name}” is at ${bank} Bank.`, `«${name}» في بنك ${bank}.`)
          : undefined,
    ],
    [
      'number ?sum ?list',
      () =>
        shomareCard
          ? t(
              `شماره‌ی کارت «${name}»: ${shomareCard}`,
              `Card number of “${name}”: ${shomareCard}`,
              `رقم بطاقة «${name}»: ${shomareCard}`,
            )
          : undefined,
    ],
  ];
  const route = `/app/accounts/${encodeURIComponent(id)}`;
  return {
    things: [{ title: name, route, facts }],
    source: 'list_accounts',
    said: [...word.flatMap(({ said }) => said), ...pieces],
  };
}
