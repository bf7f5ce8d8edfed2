// What the app reminds a person of, and when.
import { useAtom, useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { reminderPrefs, reminderPrefsProvider } from '#core/live/reminder-preferences.ts';
import { pushRoute, useOrder } from '#core/navigation/index.ts';
import {
  monthStoryReminderEnabledProvider,
  storiesEnabledProvider,
  storyMomentsEnabledProvider,
  weeklySummaryEnabledProvider,
} from '#core/state/choices.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { NotificationPermissionNotice } from '#features/notifications/index.ts';
import { dailyReminders, dailyRemindersProvider } from '../store/daily.ts';
import { DailyReminders } from './daily-reminders.tsx';
import { DatedReminders } from './dated-reminders.tsx';
import { EventSwitches } from './event-switches.tsx';
import { openDailyForm } from './open.tsx';
import { SuggestedReminders } from './suggestions.tsx';
import { addDailyText, remindersTitle } from './texts.ts';

/**
 * The state of the daily reminders governs only the upper part: the sections when they are read,
 * an error with a retry when that failed, a skeleton until then. The dated reminders and the link
 * to the settings stand outside that choice, so they can be used also while the daily ones are
 * missing.
 */
export function RemindersScreen() {
  const t = useTexts();
  const daily = useAtomValue(dailyRemindersProvider);
  // Sits on the div around the section, not on the section itself: that one is mounted anew when
  // its key changes, while the div stays.
  const dated = useRef<HTMLDivElement>(null);
  // Goes from false to true and never back, so the section is mounted anew at most once per visit,
  // and a person can close it afterwards.
  const [isDatedWanted, setDatedWanted] = useState(false);
  // Held back until the daily reminders are read or have failed. While the skeleton stands, the
  // content above would still change its height and push the wanted section away.
  useOrder(['dated'], daily !== undefined, () => setDatedWanted(true));
  // An effect runs after drawing, when the new key has already mounted the section expanded.
  // Scrolling within the order's own callback would still find it closed.
  useEffect(() => {
    if (isDatedWanted) dated.current?.scrollIntoView({ block: 'center' });
  }, [isDatedWanted]);
  // Set whatever the state of the list, so a daily reminder can be added also after a failed
  // reading.
  usePageAction({ primary: { icon: 'add', label: addDailyText(t), onPress: () => void openDailyForm() } });
  return (
    <AppPinnedHeaderPage actions={[guideToolbarAction(t, 'reminders')]} title={remindersTitle(t)}>
      <div className="flex flex-col gap-20">
        {typeof daily === 'object' ? (
          <>
            <NotificationPermissionNotice />
            <SuggestedReminders />
            <DailyReminders reminders={daily} />
            <Section title={t('هشدار هنگام ورود', 'Sign-in alert', 'تنبيه عند الدخول')}>
              <SignInAlert />
            </Section>
            <Section title={t('وقتی اتفاقی افتاد', 'When something happens', 'عندما يحدث شيء')}>
              <EventSwitches />
            </Section>
            <Section title={t('هفتگی و ماهانه', 'Weekly & monthly', 'أسبوعي وشهري')}>
              <StoryReminders />
            </Section>
          </>
        ) : daily === 'failed' ? (
          <ErrorStateView onRetry={() => void dailyReminders.refresh()} />
        ) : (
          <LoadingSkeleton padding="none" />
        )}
        <div ref={dated}>
          <CollapsibleSection
            icon="history"
            initiallyExpanded={isDatedWanted}
            // Opened for who comes for one of them, also while the page stands.
            key={String(isDatedWanted)}
            title={t('یادآوری‌های تاریخ‌دار', 'Dated reminders', 'تذكيرات مؤرَّخة')}
          >
            <DatedReminders />
          </CollapsibleSection>
        </div>
        <NotificationSettingsLink />
      </div>
    </AppPinnedHeaderPage>
  );
}

/**
 * Gives a group of switches its heading and card, so the groups on this page look alike.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className="flex flex-col gap-8">
    <PartHeading level={2}>{title}</PartHeading>
    <AppCard>{children}</AppCard>
  </section>
);

/** Home tells once a day what falls due. */
function SignInAlert() {
  // The days are asked only while the alert is on. Switching it off changes `dialogActive` alone,
  // so the chosen number is there again when it is switched back on.
  const t = useTexts();
  // `dialogDays` is for this alert; the due reminder counts with `dueDaysBefore`, so the two
  // numbers can differ.
  const { dialogActive, dialogDays } = useAtomValue(reminderPrefsProvider);
  return (
    <>
      <SwitchRow
        onChanged={(isOn) => void reminderPrefs.change((held) => ({ ...held, dialogActive: isOn }))}
        title={t('نمایشِ هشدار', 'Show alert', 'إظهار التنبيه')}
        value={dialogActive}
      />
      {dialogActive && (
        <NumberStepper
          inline
          label={t('چند روز قبل', 'Days ahead', 'عدد الأيام مسبقًا')}
          max={30}
          min={1}
          onChanged={(days) => void reminderPrefs.change((held) => ({ ...held, dialogDays: days }))}
          value={dialogDays}
        />
      )}
    </>
  );
}

/**
 * Four of the five switches write to atoms of their own. The assistant's digest is a field of the
 * reminder preferences, so it goes through `change`, which spreads the held ones first: otherwise
 * fields such as `dueDaysBefore` would be lost.
 */
function StoryReminders() {
  const t = useTexts();
  const [isMonthly, setMonthly] = useAtom(monthStoryReminderEnabledProvider);
  const [isWeekly, setWeekly] = useAtom(weeklySummaryEnabledProvider);
  const [tellsMoments, setMoments] = useAtom(storyMomentsEnabledProvider);
  // Switching stories off neither hides nor changes the other switches here; each keeps its own
  // value.
  const [showsStories, setStories] = useAtom(storiesEnabledProvider);
  const { digestActive } = useAtomValue(reminderPrefsProvider);
  return (
    <>
      <SwitchRow
        onChanged={setStories}
        subtitle={t(
          'بینش‌ها، یادآورها و مقاله‌های کوتاه بالای خانه',
          'Insights, reminders and short articles at the top of home',
          'ملاحظات وتذكيرات ومقالات قصيرة أعلى الصفحة الرئيسية',
        )}
        title={t('استوری‌ها', 'Stories', 'القصص')}
        value={showsStories}
      />
      <SwitchRow
        onChanged={setMonthly}
        title={t('یادآورِ روایتِ ماه', 'Monthly story reminder', 'تذكير قصة الشهر')}
        value={isMonthly}
      />
      <SwitchRow onChanged={setWeekly} title={t('خلاصه‌ی هفتگی', 'Weekly summary', 'ملخص أسبوعي')} value={isWeekly} />
      <SwitchRow
        onChanged={(isOn) => void reminderPrefs.change((held) => ({ ...held, digestActive: isOn }))}
        title={t('خلاصه‌ی هفتگی دستیار', 'Assistant weekly digest', 'الملخص الأسبوعي للمساعد')}
        value={digestActive}
      />
      <SwitchRow
        onChanged={setMoments}
        title={t('لحظه‌های روایت', 'Story moments', 'لحظات القصة')}
        value={tellsMoments}
      />
    </>
  );
}

/**
 * The whole card is the link. It leads to a page of its own, and nothing here waits for the
 * navigation.
 */
function NotificationSettingsLink() {
  const t = useTexts();
  return (
    <AppCard onPress={() => void pushRoute('/app/notification-settings')}>
      <div className="flex items-center gap-12">
        <Icon className="text-text-secondary" name="tune" />
        <span className="grow text-body font-bold">
          {t('مدیریت اعلان‌ها', 'Notification settings', 'إدارة الإشعارات')}
        </span>
        <Icon className="text-text-secondary" name="chevron_right" />
      </div>
    </AppCard>
  );
}
