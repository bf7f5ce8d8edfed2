// Several rows are chosen: how many, what they come to, and what can be done with all of them.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { amountFormatterProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icon.tsx';
import { amountInRialsProvider } from '../store/money.ts';
import { Amount } from './amount.tsx';

/**
 * Shows a toolbar for the chosen transactions: a button to end the choice, their number, their
 * totals, and the actions that the caller passes in. The selection itself belongs to the caller,
 * so the bar only reports presses through onClear and onPress. The totals are worked out again
 * from the transactions on each render, with amounts turned into rials first so that different
 * currencies can be added up.
 */
export interface SelectionAction {
  readonly key: string;
  readonly label: string;
  readonly icon: IconName;
  readonly tone?: 'neutral' | 'primary' | 'danger';
  readonly onPress: () => void;
}

export interface SelectionActionBarProps {
  /** The chosen ones. */
  transactions: readonly Transaction[];
  /**
   * Drawn in this order at the far end of the bar; key has to be unique among them, as React tells
   * the buttons apart by it.
   */
  actions: readonly SelectionAction[];
  onClear: () => void;
}

/**
 * Neutral adds no class, so such a button keeps the bar's own text colour. An action without a
 * tone counts as neutral.
 */
const inks = { neutral: '', primary: 'text-primary', danger: 'text-danger' } as const;

export function SelectionActionBar({ transactions, actions, onClear }: SelectionActionBarProps) {
  const t = useTexts();
  return (
    <div
      aria-label={t('انتخاب‌شده‌ها', 'Selected', 'المحدد')}
      className="flex flex-wrap items-center gap-x-8 rounded-16 bg-inverse-surface px-6 py-4 text-on-inverse shadow-raised"
      role="toolbar"
    >
      <BarButton icon="close" label={t('پایان انتخاب', 'Clear selection', 'إلغاء التحديد')} onPress={onClear} />
      <span className="text-label font-bold">{transactions.length}</span>
      <SelectionTotalsBadge transactions={transactions} />
      <span className="ms-auto flex">
        {actions.map(({ key, label, icon, tone = 'neutral', onPress }) => (
          <BarButton className={inks[tone]} icon={icon} key={key} label={label} onPress={onPress} />
        ))}
      </span>
    </div>
  );
}

interface BarButtonProps {
  icon: IconName;
  /**
   * The button shows nothing but its icon, so this text is its accessible name.
   */
  label: string;
  className?: string;
  onPress: () => void;
}

const BarButton = ({ icon, label, className = '', onPress }: BarButtonProps) => (
  <Button
    aria-label={label}
    className={`grid size-44 shrink-0 place-items-center rounded-12 ${className}`}
    onPress={onPress}
  >
    <Icon name={icon} size={22} />
  </Button>
);

/** What the transactions brought in and what they cost; transfers count for neither. */
export function SelectionTotalsBadge({ transactions }: { transactions: readonly Transaction[] }) {
  const amountInRials = useAtomValue(amountInRialsProvider);
  const formatter = useAtomValue(amountFormatterProvider);
  // Adds up the rial amounts of those transactions whose type passes the test; with none passing,
  // the sum starts and stays at 0.
  const total = (type: (type: string) => boolean) =>
    transactions
      .filter(({ transactionType }) => type(transactionType))
      .reduce((sum, transaction) => sum + amountInRials(transaction), 0);
  // Income is whatever is neither 'hazine' nor 'enteghal', so a type unknown here counts as
  // income. Two 'hazine' of 300 and 200, one 'daramad' of 900 and one 'enteghal' of 400 give 900
  // and 500.
  const pills = [
    {
      sign: '+ ',
      look: 'bg-success/18 text-success',
      total: total((type) => type !== 'hazine' && type !== 'enteghal'),
    },
    { sign: '- ', look: 'bg-danger/18 text-danger', total: total((type) => type === 'hazine') },
  ];
  // A total of 0 gets no pill, so a selection of transfers alone leaves this empty. The sums carry
  // no minus for expenses; the sign in front comes from the pill.
  return (
    <span className="flex flex-wrap gap-6">
      {pills
        .filter(({ total }) => total > 0)
        .map(({ sign, look, total }) => (
          <Amount
            className={`rounded-full px-8 py-3 text-label-medium font-bold ${look}`}
            key={sign}
            text={sign + formatter.formatConverted(total, rialCurrencyId)}
          />
        ))}
    </span>
  );
}

/** Stands at the start of a row that can be chosen. */
export const SelectionCheckMark = ({ selected }: { selected: boolean }) => (
  <span
    className={`grid size-22 shrink-0 place-items-center rounded-full border transition-colors ${selected ? 'border-primary bg-primary text-on-primary' : 'border-outline'}`}
  >
    {selected && <Icon name="check" size={14} />}
  </span>
);
