// What one due says: what it is, how long it has, and how much it is.
import { useAtomValue } from 'jotai';
import { type DueEntry, daysLeftText, daysUntilDue } from '#core/model/due.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { inkOf, tintOf } from '#core/ui/theme/palette.ts';
import { dueKinds } from '../logic/kinds.ts';

export interface DueFactsProps {
  due: DueEntry;
  /** Among others in a card there is no room for more than the name, the days and the amount. */
  isBrief?: boolean;
}

export function DueFacts({ due, isBrief = false }: DueFactsProps) {
  const t = useTexts();
  const daysLeft = daysUntilDue(due, useAtomValue(todayProvider));
  const { color, icon, label } = dueKinds[due.kind];
  return (
    <span className="capped-growth flex items-center gap-12">
      <span
        className={`grid shrink-0 place-items-center rounded-12 ${isBrief ? 'size-32' : 'size-40'}`}
        style={{ background: tintOf(color, 14), color: inkOf(color) }}
      >
        <Icon name={icon} size={isBrief ? 17 : 20} />
      </span>
      <span className="flex min-w-0 grow flex-wrap items-center justify-between gap-x-8 gap-y-2">
        <span className="flex min-w-0 flex-col gap-2">
          <span className="line-clamp-2 text-body font-bold">{due.title.trim() || t(...label)}</span>
          <span className="flex flex-wrap items-center gap-6 text-label-small text-text-secondary">
            {!isBrief && <DueKindTag due={due} />}
            <span className={daysLeft < 0 ? 'font-bold text-danger' : ''}>{daysLeftText(t, daysLeft)}</span>
          </span>
          {!isBrief && due.detail?.trim() && <span className="text-caption text-text-muted">{due.detail}</span>}
        </span>
        <DueAmount due={due} />
      </span>
    </span>
  );
}

function DueKindTag({ due }: DueFactsProps) {
  const t = useTexts();
  const { color, label } = dueKinds[due.kind];
  return (
    <span className="rounded-full px-8 py-2 font-bold" style={{ background: tintOf(color, 14), color: inkOf(color) }}>
      {t(...label)}
    </span>
  );
}

/** What comes in has a plus and its colour, so that nobody takes it for something to pay. */
function DueAmount({ due: { amount, currencyId, flow, isEstimate } }: DueFactsProps) {
  const money = useMoney();
  if (!amount) return null;
  const isIncoming = flow === 'in';
  const text = money.own(amount, currencyId || rialCurrencyId, { signed: isIncoming });
  return (
    <Amount
      className={`text-body font-extrabold ${isIncoming ? 'text-success' : ''}`}
      text={isEstimate ? `≈ ${text}` : text}
      wraps
    />
  );
}
