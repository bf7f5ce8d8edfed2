// Amounts as every page shows them.
import { rialCurrencyId } from '#core/model/money.ts';
import { useMoney } from './writer.ts';

export interface AmountProps {
  /** As the money writer gave it. */
  text: string;
  id?: string;
  className?: string;
  /** Known to everybody, as the price of gold is: it stays while amounts are hidden. */
  isPublic?: boolean;
  /** Where a whole line is too short for large text, the unit stands below the figure. */
  wraps?: boolean;
}

/** Keeps the parts of an amount together and in the order of the language, whatever stands around it. */
export const Amount = ({ text, id, className = '', isPublic, wraps = false }: AmountProps) => (
  <span
    className={`${wraps ? 'inline-block max-w-full wrap-normal' : 'whitespace-nowrap'} [unicode-bidi:isolate] ${className}`}
    data-public={isPublic}
    id={id}
  >
    {text}
  </span>
);

export interface SignedAmountProps extends Omit<AmountProps, 'text' | 'isPublic'> {
  /** Below zero for what went out. */
  amount: number;
  /** In rials without one. */
  currencyId?: string | null;
  /** Money that only changed its place has a colour of its own. */
  isTransfer?: boolean;
  /** False where nothing came in or went out, as in a transfer between two accounts in sight. */
  hasSign?: boolean;
  /** "12.5 M", where the whole figure has no room. */
  compact?: boolean;
}

const colorOf = (amount: number) => (amount < 0 ? 'text-danger' : amount > 0 ? 'text-success' : 'text-text-muted');

/** What came in, went out or changed its place, in the currency in which it was entered. */
export function SignedAmount(props: SignedAmountProps) {
  const { amount, currencyId, isTransfer = false, hasSign = true, compact = false, className = '', id, wraps } = props;
  const money = useMoney();
  const text = money.own(hasSign ? amount : Math.abs(amount), currencyId ?? rialCurrencyId, {
    signed: hasSign,
    compact,
  });
  const color = isTransfer ? 'text-info' : colorOf(amount);
  return <Amount className={`font-bold ${color} ${className}`} id={id} text={text} wraps={wraps} />;
}
