// How somebody stands: owed, owing or settled, with the amount.
import { type Standing, standingOf } from '#core/model/dong/standing.ts';
import { Amount, KeyFigure } from '#core/money/index.ts';
import { useRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { type AppBadgeVariant, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { standingText } from './texts.ts';

const variants: Readonly<Record<Standing, AppBadgeVariant>> = {
  creditor: 'success',
  debtor: 'danger',
  settled: 'neutral',
};
const inks: Readonly<Record<Standing, string>> = {
  creditor: 'text-success',
  debtor: 'text-danger',
  settled: 'text-text-muted',
};

export function StandingChip({ standing }: { standing: Standing }) {
  return <StatusChip label={standingText(useTexts(), standing)} variant={variants[standing]} />;
}

interface BalanceProps {
  /** Above 0 for who is owed more than they owe. */
  balance: number;
}

/** In the list of groups, where the chip stands beside the name. Nothing where all is settled. */
export function BalanceFigure({ balance }: BalanceProps) {
  const rials = useRials();
  const standing = standingOf(balance);
  if (standing === 'settled') return null;
  return <KeyFigure className={inks[standing]} of="record" text={rials(Math.abs(balance))} />;
}

export function Balance({ balance }: BalanceProps) {
  const rials = useRials();
  const standing = standingOf(balance);
  return (
    <span className="flex shrink-0 flex-col items-end gap-4">
      <StandingChip standing={standing} />
      {standing !== 'settled' && (
        <Amount className={`text-body font-bold ${inks[standing]}`} text={rials(Math.abs(balance))} />
      )}
    </span>
  );
}
