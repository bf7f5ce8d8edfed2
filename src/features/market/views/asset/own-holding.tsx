// What the person holds of an asset of the market, and the way to it.
import { useAtomValue } from 'jotai';
import { coveredAmount, formatPrice } from '#core/model/format.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { holdingProvider, positionsProvider } from '#core/money/assets.ts';
import { Amount, hideBalanceProvider, useMoney } from '#core/money/index.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { openHolding } from '#features/assets/index.ts';
import { priceUnitsProvider } from '../../store/board.ts';

/**
 * Finds the person's position by the id of the type, then the holding by the key of that position,
 * and shows a card with the number of lots and their worth. Someone who holds nothing of this type
 * sees no card.
 */
export function OwnHolding({ type }: { type: AssetType }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const close = useCloseSheet();
  const isHidden = useAtomValue(hideBalanceProvider);
  // `factor` turns the price of the record into the unit named by `symbol`; the two belong
  // together and must be used as a pair.
  const { factor, symbol } = useAtomValue(priceUnitsProvider)(type);
  // Missing positions, or none of this type, give an empty key instead of an early return, because
  // the hook on the next line has to run on every render.
  const key = useAtomValue(positionsProvider)?.find(({ typeId }) => typeId === type.id)?.key ?? '';
  const holding = useAtomValue(holdingProvider(key));
  // After this line there is at least one lot, on which the text with the count and the press on
  // the card both rely.
  if (!holding || holding.lots.length === 0) return null;
  const { lots, quantity, value } = holding;
  // The missing price is tested first, since null would multiply to 0 and show a holding as
  // worthless. With a price, 3 units at 200 and a factor of 0.1 give 60, followed by the symbol.
  const worth = () => {
    // Without a price it counts with what it cost, which has no unit of the market.
    if (type.currentPrice === null) return money.ofRials(value);
    // The sum below is plain text from `formatPrice`, which is told nothing of the hidden balance,
    // so the cover has to be put on here.
    if (isHidden) return coveredAmount;
    return formatPrice(quantity * type.currentPrice * factor, { suffix: symbol, language });
  };
  // Closes this sheet before going on, so that it does not stay over what opens next. A single lot
  // opens directly by the id of its purchase; with two or more there is no one lot to choose, so
  // the route with the holdings is opened instead.
  const open = () => {
    close();
    if (lots.length === 1) openHolding(lots[0]!.purchase.id);
    else goToRoute('/app/daraei');
  };
  return (
    <AppCard
      onPress={open}
      padding="capped-growth flex items-center gap-x-12 px-14 py-12"
      raised={false}
      variant="primary"
    >
      <Icon className="text-primary" name="account_balance_wallet" size={22} />
      <span className="whole-words">
        <span className="block text-body font-bold">{t('دارایی من', 'My holding', 'أصولي')}</span>
        <span className="block text-caption text-text-muted">
          {t(`${lots.length} مورد`, `${lots.length} ${lots.length === 1 ? 'item' : 'items'}`, `${lots.length} عنصر`)}
        </span>
      </span>
      <Amount className="text-body-large font-extrabold" text={worth()} wraps />
      <Icon className="text-text-faint" name="chevron_right" size={18} />
    </AppCard>
  );
}
