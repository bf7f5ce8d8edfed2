// The channels in which the phone sorts the app's notifications; each has a page in the phone's own settings.
import { Button } from 'react-aria-components/Button';
import { usePhoneSetting } from '#core/live/phone-setting.ts';
import type { TextTriple } from '#core/model/language.ts';
import { blockedChannels, type NotificationChannel, openChannelSettings } from '#core/platform/notifications.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';

/**
 * One row of the card. The id does three jobs: it keys the row, is looked up among the blocked
 * channels, and names the channel whose settings open.
 */
interface ChannelLook {
  readonly id: NotificationChannel;
  readonly icon: IconName;
  /**
   * Used twice: as the heading of the row, and inside the question that goes along to the phone's
   * settings.
   */
  readonly title: TextTriple;
  /**
   * Seen only while the channel is not blocked; a blocked one shows the hint to turn it on in this
   * place.
   */
  readonly subtitle: TextTriple;
}

/**
 * Rows appear in this order. Texts stay as triples of Persian, English and Arabic because a
 * constant outside the component has no t; each is spread into t during rendering, which picks the
 * language then.
 */
const channels: readonly ChannelLook[] = [
  {
    id: 'varnu_default',
    icon: 'notifications',
    title: ['اعلان‌های وارنو', 'Varnu notifications', 'إشعارات وارنو'],
    subtitle: [
      'اطلاعیه‌ها، دنگ، هدف، بودجه و …',
      'Announcements, splits, goals, budgets…',
      'الإعلانات والتقسيم والأهداف والميزانيات…',
    ],
  },
  {
    id: 'varnu_dues',
    icon: 'event_available',
    title: ['سررسیدها', 'Dues', 'المستحقات'],
    subtitle: ['قسط، چک و بدهی‌ها', 'Loans, cheques and debts', 'الأقساط والشيكات والديون'],
  },
  {
    id: 'varnu_bank_sms',
    icon: 'sms',
    title: ['تراکنش از پیامک', 'Transactions from SMS', 'المعاملات من الرسائل'],
    subtitle: [
      'تراکنش‌های شناسایی‌شده از پیامکِ بانک',
      'Transactions detected from bank SMS',
      'معاملات مكتشفة من رسائل البنك',
    ],
  },
];

/**
 * The card changes no channel itself. A tap leads to the phone's settings, and the rows follow
 * what the phone reports as blocked.
 */
export function ChannelsCard() {
  const t = useTexts();
  const [blocked, look] = usePhoneSetting(blockedChannels);
  const openSettings = async ({ id, title }: ChannelLook) => {
    // Resolved once in the person's language, then set into all three sentences below. t picks the
    // sentence of that same language, so the two agree: for the channel of dues in English, Show
    // “Dues” notifications?
    const name = t(...title);
    await openChannelSettings(
      id,
      t(`اعلان‌های «${name}» نشان داده شود؟`, `Show “${name}” notifications?`, `هل تُعرض إشعارات «${name}»؟`),
    );
    // Comes after the await, since the person may have switched the channel meanwhile; without it
    // the row could go on showing the old state.
    look();
  };
  return (
    <AppCard>
      <p className="pb-8 text-caption text-text-muted">
        {t(
          'صدا و اولویتِ هر نوع اعلان را در تنظیماتِ گوشی جدا تنظیم کن؛ مثلاً سررسیدها بلند، بقیه آرام.',
          'Set sound and priority per kind in your phone settings — e.g. dues loud, the rest quiet.',
          'اضبط الصوت والأولوية لكل نوع في إعدادات الهاتف — مثلًا المستحقات عالية والباقي هادئ.',
        )}
      </p>
      {channels.map((channel) => (
        <Button
          className="capped-growth flex w-full flex-wrap items-center justify-end gap-x-12 rounded-12 py-10 text-start data-pressed:opacity-60"
          key={channel.id}
          onPress={() => void openSettings(channel)}
        >
          <Icon className="text-icon" name={channel.icon} size={22} />
          <span className="whole-words">
            <span className="block text-body font-semibold">{t(...channel.title)}</span>
            {blocked.has(channel.id) ? (
              <span className="block text-caption text-warning">
                {t(
                  'در تنظیماتِ گوشی خاموش است — برای روشن‌کردن بزن',
                  'Off in phone settings — tap to turn on',
                  'متوقفة في إعدادات الهاتف — اضغط للتشغيل',
                )}
              </span>
            ) : (
              <span className="block text-caption text-text-muted">{t(...channel.subtitle)}</span>
            )}
          </span>
          <Icon className="text-icon-muted" name="chevron_right" size={20} />
        </Button>
      ))}
    </AppCard>
  );
}
