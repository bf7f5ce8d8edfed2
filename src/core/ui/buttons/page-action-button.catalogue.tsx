/*
 * Shows the round page button, the entries of its menu and the count badge in different states.
 * Kinds feeds PageActionButton three configs that share one primary action, and its handlers do
 * nothing. Entries holds the open state itself and toggles it from both entries and from a plain
 * button, so the way in and the way out can be watched.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { CountBadge } from '../cards/count-badge.tsx';
import { AppButton } from './app-button.tsx';
import { PageActionButton } from './page-action-button.tsx';
import { QuickAddAction } from './quick-add-action.tsx';

export const Kinds = () => {
  const t = useTexts();
  // `as const` keeps the icon names literal; widened to plain strings they would not fit IconName.
  const primary = {
    icon: 'receipt_long' as const,
    label: t('تراکنش جدید', 'New transaction', 'معاملة جديدة'),
    onPress: () => {},
  };
  const asset = {
    icon: 'savings' as const,
    label: t('خرید دارایی', 'Buy an asset', 'شراء أصل'),
    description: t('خرید تازه یا آنچه از پیش دارید', 'A new purchase, or something you own', 'شراء جديد أو ما تملكه'),
    color: 'var(--color-gold)',
    onPress: () => {},
  };
  // Takes colour and handler over from `asset`. The description has to be cleared, or the sale
  // would show the second line of the purchase.
  const sale = {
    ...asset,
    icon: 'sell' as const,
    label: t('فروش دارایی', 'Sell an asset', 'بيع أصل'),
    description: undefined,
  };
  return (
    <div className="flex gap-32 pt-320">
      <div id="menu">
        <PageActionButton config={{ primary, actions: [asset, sale], opensMenu: true }} />
      </div>
      <div id="more">
        <PageActionButton config={{ primary, actions: [asset, sale] }} />
      </div>
      <PageActionButton config={{ primary }} />
    </div>
  );
};

/** The entries of a menu that opens from a button of its own. */
export const Entries = () => {
  const t = useTexts();
  const [open, setOpen] = useState(true);
  const support = t('پشتیبانی', 'Support', 'الدعم');
  const subtitle = t('پاسخ تا یک ساعت', 'An answer within an hour', 'رد خلال ساعة');
  const press = () => setOpen(!open);
  // The lower entry has order 0 and comes at once; the one above it has order 1 and waits 0.12 ×
  // 220 = 26.4 ms.
  return (
    <div className="flex flex-col items-start">
      <QuickAddAction badge={150} icon="support_agent" onPress={press} open={open} order={1} title={support} />
      <QuickAddAction
        badge={2}
        icon="support_agent"
        onPress={press}
        open={open}
        order={0}
        subtitle={subtitle}
        title={support}
      />
      <AppButton label={open ? 'close' : 'open'} onPress={press} size="sm" variant="light" />
    </div>
  );
};

export const Badges = () => (
  <div className="flex gap-8">
    <CountBadge count={0} />
    <CountBadge count={12} />
    <CountBadge count={150} />
  </div>
);
