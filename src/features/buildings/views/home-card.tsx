// What the person owes in buildings, on home.
import { useAtomValue } from 'jotai';
import { KeyFigure } from '#core/money/index.ts';
import { useOwnWorth, useRials } from '#core/money/rials.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { ownDebtText } from '../logic/texts.ts';
import { ownChargesProvider } from '../store/buildings.ts';
import { openChargesProvider } from '../store/own-charges.ts';

/**
 * Sums up on home what the person still owes in buildings, and leads to the page of own payments
 * from every state but loading. The card reads the charges themselves to tell loading and failure
 * apart, and a separate count and sum of the open ones for its figure.
 */
const openPage = () => void pushRoute('/app/buildings/my-payments');

export function BuildingsHomeCard() {
  const t = useTexts();
  const rials = useRials();
  const { value: charges, error } = useAtomValue(ownChargesProvider);
  const { count, sum } = useAtomValue(openChargesProvider);
  // Called before any of the early returns, because hooks must run in the same order on every
  // render.
  const ownWorth = useOwnWorth(sum);
  // The error matters only when there are no charges at all. If charges are held next to an error,
  // the card goes on showing them.
  if (!charges) {
    if (!error) return <SkeletonBar height={82} radius={16} />;
    const text = t(
      'برای دیدن شارژها به اینترنت وصل شو',
      'Connect to the internet to see your charges',
      'اتصل بالإنترنت لرؤية رسومك',
    );
    return <EmptyCardRow icon="cloud_off" onPress={openPage} text={text} />;
  }
  // Checked after the charges are known to be there, so that a missing answer is not presented as
  // having no debt.
  if (count === 0) {
    const text = t('شارژ پرداخت‌نشده‌ای نداری', 'You have no unpaid charges', 'لا توجد عليك رسوم غير مدفوعة');
    return <EmptyCardRow icon="apartment" onPress={openPage} text={text} />;
  }
  return (
    <AppCard onPress={openPage}>
      <span className="block text-caption text-text-muted">{ownDebtText(t)}</span>
      <KeyFigure className="text-danger" of="card" text={rials(sum)} />
      {ownWorth && <span className="block text-caption text-text-muted">{ownWorth}</span>}
    </AppCard>
  );
}
