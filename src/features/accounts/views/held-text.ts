// What an account holds, in its own currency.
import { useAtomValue } from 'jotai';
import { useMoney } from '#core/money/index.ts';
import { heldByAccountProvider } from '../store/balances.ts';

export function useHeldText(accountId: string): string {
  const money = useMoney();
  const held = useAtomValue(heldByAccountProvider).get(accountId);
  return money.own(held?.amount ?? 0, held?.currencyId);
}
