// What reaches the phone and what is only kept in the list: as a whole, at night, and for each group of news.
import { useAtomValue, useSetAtom } from 'jotai';
import type { ReactNode } from 'react';
import { type NotificationPreferences, notificationPreferences } from '#core/live/notification-preferences.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { isAnythingOff } from '../../logic/choices.ts';
import { NotificationPermissionNotice } from '../permission-notice.tsx';
import { settingsTitle } from '../texts.ts';
import { ChannelsCard } from './channels-card.tsx';
import { GroupCard } from './group-card.tsx';
import { MutedSummary } from './muted-summary.tsx';
import { PhoneCard } from './phone-card.tsx';
import { QuietHoursCard } from './quiet-hours-card.tsx';

/**
 * Chooses between the settings, an error and a skeleton. The value is tested first, so when both a
 * value and an error are there, the settings stay on screen; the error panel appears only with
 * nothing to show, and the skeleton only with neither.
 */
export function NotificationSettingsScreen() {
  const t = useTexts();
  const { value, error } = useAtomValue(notificationPreferences.provider);
  // The setter of the same provider that is read above: 'now' asks it to renew. Both the pull and
  // the retry button use it, and the outcome comes back through value and error.
  const renew = useSetAtom(notificationPreferences.provider);
  return (
    <AppPinnedHeaderPage title={settingsTitle(t)}>
      <PullToRefresh onRefresh={() => renew('now')}>
        <p className="pb-14 text-body text-text-secondary">
          {t(
            'انتخاب کن از چه چیزی خبردار شوی و چطور.',
            'Choose what you hear about, and how.',
            'اختر بماذا تُخطَر وكيف.',
          )}
        </p>
        {value ? (
          <Choices held={value} />
        ) : error ? (
          <NoAnswer error={error} onRetry={() => void renew('now')} />
        ) : (
          <LoadingSkeleton padding="none" />
        )}
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

/**
 * Runs only once preferences are there, so the cards below take held without checking for its
 * absence. They share this one object and write through changePreferences rather than through
 * callbacks, which is why nothing is passed back up here. The permission notice comes first,
 * because without the phone's consent the choices after it cannot reach the phone.
 */
function Choices({ held }: { held: NotificationPreferences }) {
  const t = useTexts();
  // Groups meant for another audience get no card. Only this list is narrowed; held itself goes on
  // whole, since the cards work on complete preferences. If no group is left, a card says that the
  // list is unavailable instead of leaving a heading with nothing under it.
  const groups = held.groups.filter(({ audience }) => audience === 'user');
  return (
    <div className="flex flex-col gap-20">
      <NotificationPermissionNotice />
      <PhoneCard held={held} />
      <Section title={t('ساعت سکوت', 'Quiet hours', 'ساعات الهدوء')}>
        <QuietHoursCard held={held} />
      </Section>
      <Section
        explanation={t(
          'برای هر دسته جدا تصمیم بگیر: خبر بده، فقط در لیست بنویس، یا اصلاً نه.',
          'Decide per category: notify me, list it only, or nothing at all.',
          'قرّر لكل فئة: أخبرني، سجّلها في القائمة فقط، أو لا شيء.',
        )}
        title={t('از چه چیزهایی خبرم کن', 'What to tell me about', 'بماذا تريد أن تُخطَر')}
      >
        {groups.map((group) => (
          <GroupCard group={group} held={held} key={group.code} />
        ))}
        {groups.length === 0 && (
          <AppCard>
            {t('فهرست دسته‌ها در دسترس نیست', 'The category list is unavailable', 'قائمة الفئات غير متاحة')}
          </AppCard>
        )}
        {isAnythingOff(held) && <MutedSummary held={held} />}
      </Section>
      <Section title={t('کانال‌های اعلانِ گوشی', 'Phone notification channels', 'قنوات إشعارات الهاتف')}>
        <ChannelsCard />
      </Section>
      <MyReminders />
    </div>
  );
}

/**
 * The frame shared by the parts of the screen; the explanation is optional, and without it no
 * empty paragraph is drawn.
 */
interface SectionProps {
  title: string;
  explanation?: string;
  children: ReactNode;
}

/**
 * Its heading is of level 2, so that the h3 of each group card falls one level below it for screen
 * readers.
 */
const Section = ({ title, explanation, children }: SectionProps) => (
  <section className="flex flex-col gap-8">
    <PartHeading level={2}>{title}</PartHeading>
    {explanation && <p className="text-caption text-text-muted">{explanation}</p>}
    {children}
  </section>
);

/**
 * A link in the shape of a card. These reminders are set on a page of their own, so it takes no
 * preferences and stores nothing.
 */
function MyReminders() {
  const t = useTexts();
  return (
    <AppCard onPress={() => goToRoute('/app/reminders')}>
      <div className="capped-growth flex items-center gap-12">
        <Icon className="text-text-secondary" name="alarm" />
        <div className="whole-words">
          <p className="text-body font-bold">{t('یادآورهای من', 'My reminders', 'تذكيراتي')}</p>
          <p className="text-caption text-text-muted">
            {t(
              'یادآورهای روزانه، روایتِ هفته و ماه، و هشدارِ پیامکِ بانک',
              'Daily reminders, weekly and monthly stories, and bank SMS alerts',
              'التذكيرات اليومية، وقصص الأسبوع والشهر، وتنبيهات رسائل البنك',
            )}
          </p>
        </div>
        <Icon className="text-text-secondary" name="chevron_right" />
      </div>
    </AppCard>
  );
}
