// A tip of the page, which a person can close until its situation changes.
import type { ReactNode } from 'react';
import { appStore } from '#core/state/app-store.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppCard, type AppCardVariant } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import type { Tip } from '../../logic/page-prefs.ts';
import { changePagePrefs, installmentPagePrefsProvider } from '../../store/page-prefs.ts';

/**
 * Shows a tip as a card with a close button and remembers the closing in the page preferences.
 * hide stores the tip's situation under its key, then offers an undo that restores the earlier
 * entries. TipCard does not look whether its tip is already hidden; whoever renders it must decide
 * that first, as the page's Tips component does.
 */
function hide({ key, situation }: Tip) {
  const { snoozed } = appStore().get(installmentPagePrefsProvider);
  // Built from the held preferences, so other tips and settings stay. A key has one entry: hiding
  // the same tip in a new situation replaces the old one.
  void changePagePrefs((held) => ({ ...held, snoozed: { ...held.snoozed, [key]: situation } }));
  showUndoMessage({
    text: tr('این نکته پنهان شد', 'Tip hidden', 'تم إخفاء النصيحة'),
    icon: 'visibility_off',
    tone: 'neutral',
    // Only the snoozed map goes back to what was read before hiding; the other preferences keep
    // their present values.
    onAction: () => changePagePrefs((held) => ({ ...held, snoozed })),
  });
}

export interface TipCardProps {
  tip: Tip;
  icon: IconName;
  title: string;
  variant?: AppCardVariant;
  /**
   * The explicit undefined lets a caller pass a conditional handler as it is, which HeavyMonthTip
   * does when the permission is missing.
   */
  onPress?: (() => void) | undefined;
  children: ReactNode;
}

export function TipCard({ tip, icon, title, variant = 'surface', onPress, children }: TipCardProps) {
  const t = useTexts();
  // Only two variants have a colour of their own. Every other one, including the default surface,
  // finds no entry and gets the primary colour.
  const color = { danger: 'text-danger', warning: 'text-warning' }[variant as string] ?? 'text-primary';
  return (
    <AppCard label={title} onPress={onPress} padding="capped-growth py-12 ps-14 pe-4" raised={false} variant={variant}>
      <div className="flex items-start gap-10">
        <Icon className={`mt-2 ${color}`} name={icon} size={20} />
        <div className="whole-words">
          <h3 className="text-body font-bold">{title}</h3>
          <div className="text-caption text-text-secondary">{children}</div>
        </div>
        <div className="-my-8">
          <IconActionButton
            icon="close"
            label={t('دیگر نشان نده', 'Don’t show again', 'لا تعرضه مجددًا')}
            onPress={() => hide(tip)}
          />
        </div>
      </div>
    </AppCard>
  );
}
