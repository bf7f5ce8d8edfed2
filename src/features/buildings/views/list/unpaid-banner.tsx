// What the person owes in all buildings together; nothing while nothing is open.
import { useAtomValue } from 'jotai';
import { Amount } from '#core/money/index.ts';
import { useRials } from '#core/money/rials.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ownDebtText } from '../../logic/texts.ts';
import { openChargesProvider } from '../../store/own-charges.ts';

/**
 * Charges are drawn from all buildings, so one total stands here and a tap leads to the page that
 * lists them one by one.
 */
export function UnpaidBanner() {
  const t = useTexts();
  const rials = useRials();
  const { count, sum } = useAtomValue(openChargesProvider);
  // The count decides, not the sum, so open charges that add up to zero would still be announced.
  // The return has to stay below the hooks, because React needs the same hooks in the same order
  // on every render.
  if (count === 0) return null;
  return (
    <div className="pb-14">
      <AppCard onPress={() => void pushRoute('/app/buildings/my-payments')} variant="danger">
        <span className="capped-growth flex flex-wrap items-center gap-x-10 gap-y-4">
          <Icon className="text-danger" name="account_balance_wallet" size={20} />
          <span className="grow text-body font-bold">{ownDebtText(t)}</span>
          <Amount className="text-body font-bold text-danger" text={rials(sum)} />
          <Icon className="text-icon-muted" name="chevron_right" size={18} />
        </span>
      </AppCard>
    </div>
  );
}
