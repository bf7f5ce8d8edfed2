// Everything that the phone may hand to the app, with its reason and what the person decided.
import { useAtomValue } from 'jotai';
import { askForNotifications, notificationsExplanation } from '#core/live/phone-notifications.ts';
import { usePhoneSetting } from '#core/live/phone-setting.ts';
import type { TextTriple } from '#core/model/language.ts';
import { areNotificationsAllowed } from '#core/platform/notifications.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { type AppBadgeVariant, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { devicePermissionDecisions, showPermissionReasons } from '#core/ui/messages/device-permission.tsx';
import type { PermissionExplanation } from '#core/ui/messages/permission-explainer-sheet.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { openSmsPhoneSettings, smsAccessProvider } from '../../store/access.ts';
import { askToReadMessages } from './ask-to-read.ts';
import { readingExplanation } from './explanation.ts';

/**
 * Lays out one PermissionCard for each thing asked of the phone, each with its own way of asking.
 * A new permission needs a card here and a key in the permission union of PermissionCardProps.
 */
export function PermissionsScreen() {
  const t = useTexts();
  // Reading messages can be missing on a phone altogether, so isSupported decides whether the SMS
  // card is drawn, while canRead fills its chip. Both come from shared state, which is why that
  // card needs no step after asking.
  const { canRead, isSupported } = useAtomValue(smsAccessProvider);
  // The second value is handed to then() after askForNotifications below, so the setting is looked
  // at again once the question has been answered. Without it the chip could keep the state from
  // before the question.
  const [hasNotifications, look] = usePhoneSetting(areNotificationsAllowed);
  return (
    <div className="min-h-full px-16 pb-safe-24">
      <PageTopBar title={t('دسترسی‌ها و حریمِ خصوصی', 'Permissions & privacy', 'الأذونات والخصوصية')} />
      <div className="flex flex-col gap-12">
        <p className="pb-4 text-body text-text-secondary">
          {t(
            'هر دسترسی‌ای که وارنو از گوشی می‌گیرد، اینجا با دلیلش نوشته شده. هیچ‌کدام بدون اجازه‌ی تو گرفته نمی‌شود.',
            'Every permission Varnu asks your phone for is listed here with its reason. None of them is taken without your consent.',
            'كل إذن يطلبه «وارنو» من هاتفك مذكور هنا مع سببه. ولا يُؤخذ أي منها من دون موافقتك.',
          )}
        </p>
        {isSupported && (
          <PermissionCard
            ask={askToReadMessages}
            explanation={readingExplanation(t)}
            isGranted={canRead}
            permission="sms"
          />
        )}
        <PermissionCard
          ask={() => askForNotifications().then(look)}
          explanation={notificationsExplanation(t)}
          isGranted={hasNotifications}
          permission="notifications"
        />
        <p className="flex gap-10 pt-8 text-caption text-text-muted">
          <Icon name="settings" size={18} />
          {t(
            'دسترسی‌ای که داده‌ای را هر وقت بخواهی می‌توانی از تنظیماتِ خودِ گوشی پس بگیری.',
            'You can take back any permission you granted at any time from your phone’s own settings.',
            'يمكنك سحب أي إذن منحته في أي وقت من إعدادات هاتفك نفسه.',
          )}
        </p>
        <AppButton
          fullWidth
          icon="open_in_new"
          label={t('تنظیماتِ وارنو در گوشی', 'Varnu’s settings on your phone', 'إعدادات «وارنو» في الهاتف')}
          onPress={() => void openSmsPhoneSettings()}
          variant="light"
        />
      </div>
    </div>
  );
}

/**
 * Each label is a triple in the order Persian, English, Arabic, the same order in which t takes
 * its arguments, so a label can be spread straight into it.
 */
const states: Readonly<Record<'granted' | 'declined' | 'open', { label: TextTriple; variant: AppBadgeVariant }>> = {
  granted: { label: ['فعال', 'Allowed', 'مُفعَّل'], variant: 'success' },
  declined: { label: ['نداده‌ای', 'Declined', 'مرفوض'], variant: 'warning' },
  open: { label: ['هنوز پرسیده نشده', 'Not asked yet', 'لم يُطلب بعد'], variant: 'neutral' },
};

interface PermissionCardProps {
  /**
   * Also the key under which the person's decision is looked up in devicePermissionDecisions, so
   * both names have to exist there.
   */
  permission: 'sms' | 'notifications';
  /**
   * Fills the card itself and is passed on whole to showPermissionReasons when a granted card is
   * pressed.
   */
  explanation: PermissionExplanation;
  /**
   * What the phone says now. It outranks the stored decision.
   */
  isGranted: boolean;
  /**
   * The card drops the result, so whatever has to happen after the answer belongs inside this
   * function, as the notifications card does with its then().
   */
  ask: () => Promise<unknown>;
}

/**
 * Joins two sources, the phone's state from the props and the remembered decision from the atom,
 * into one chip. The whole card is the button.
 */
function PermissionCard({ permission, explanation, isGranted, ask }: PermissionCardProps) {
  const t = useTexts();
  const decision = useAtomValue(devicePermissionDecisions[permission]);
  // The grant is tested first because a permission can be given in the phone's settings after it
  // was declined here: with isGranted true and decision 'declined' the chip says Allowed. Not
  // granted with 'declined' gives Declined, and the rest falls to 'open'.
  const { label, variant } = states[isGranted ? 'granted' : decision === 'declined' ? 'declined' : 'open'];
  const { icon, title, body } = explanation;
  // Pressing asks as long as the permission is missing. Once it is granted there is nothing left
  // to ask, so the same press shows the reasons instead.
  return (
    <AppCard label={title} onPress={() => void (isGranted ? showPermissionReasons(explanation) : ask())}>
      <div className="capped-growth flex flex-wrap items-center gap-x-12 gap-y-8">
        <IconTile icon={icon} />
        <h2 className="whole-words basis-[7rem] text-title-small font-bold">{title}</h2>
        <StatusChip label={t(...label)} variant={variant} />
      </div>
      <p className="pt-10 text-body text-text-secondary">{body}</p>
      <p className="flex items-center gap-4 pt-8 text-caption font-bold text-primary">
        {t('توضیح و تصمیم', 'Reasons & decision', 'السبب والقرار')}
        <Icon name="chevron_right" size={16} />
      </p>
    </AppCard>
  );
}
