// What is late and what the next days bring, day by day, with the reminders of today.
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect } from 'react';
import { Button } from 'react-aria-components/Button';
import { localizedDigits } from '#core/model/format.ts';
import type { ReminderDaily } from '#core/model/records/reminder.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { GroupHeading } from '#core/ui/pages/headings.tsx';
import { dailyRemindersProvider } from '#features/reminders/index.ts';
import { sectionsOfDues } from '../logic/coming-dues.ts';
import { keyed } from '../logic/keyed-dues.ts';
import { nearDuesProvider } from '../store/dues-prompt.ts';
import { DueEntryRow } from './due-row.tsx';

/**
 * The content is a component of its own, so that it can use hooks and follow the atoms while the
 * sheet is open.
 */
export const showUpcomingDues = () => showAppSheet<void>(() => <UpcomingDuesSheet />);

/**
 * Stays in step with the store while it is open: a due that leaves nearDuesProvider leaves its
 * section, and with the last one the sheet closes itself. Each button that leads elsewhere goes
 * through leaveTo.
 */
function UpcomingDuesSheet() {
  const dues = useAtomValue(nearDuesProvider);
  const t = useTexts();
  const close = useCloseSheet();
  const today = useAtomValue(todayProvider);
  const routines = useAtomValue(dailyRemindersProvider);
  // Routines that are not there yet and routines that failed to load both give an empty list, so
  // the section is simply left out and the dues are still shown. Inactive reminders are dropped,
  // and so are those of kind 'due'.
  const reminders =
    routines && routines !== 'failed' ? routines.filter(({ active, kind }) => active && kind !== 'due') : [];
  // What was paid here, or on another phone, leaves nothing to tell; reminders come by themselves.
  const isOver = dues.length === 0;
  // Closing waits for the effect, because it changes state outside this component and must not
  // happen during a render. Only the dues count here: with no dues the sheet closes even if
  // reminders has entries, and that also holds when it is opened empty.
  useEffect(() => {
    if (isOver) close();
  }, [isOver, close]);
  // Closes first and then navigates, as a sheet left open would cover the page that was asked for.
  const leaveTo = (route: string) => {
    close();
    goToRoute(route);
  };
  return (
    <AppSheetFrame
      footer={
        <div className="flex flex-col gap-4">
          <AppButton fullWidth label={t('باشه', 'Got it', 'حسنًا')} onPress={() => close()} />
          <div className="flex flex-wrap justify-between gap-8">
            <AppButton
              label={t('تنظیمات یادآوری', 'Reminder settings', 'إعدادات التذكير')}
              onPress={() => leaveTo('/app/reminders')}
              size="sm"
              variant="ghost"
            />
            <AppButton
              label={t('تقویم', 'Due Calendar', 'تقويم الاستحقاقات')}
              onPress={() => leaveTo('/app/calendar')}
              size="sm"
              variant="ghost"
            />
          </div>
        </div>
      }
      title={t('سررسیدهای نزدیک', 'Upcoming due dates', 'الاستحقاقات القريبة')}
    >
      {sectionsOfDues(dues, today, t).map(({ title, dues: list }) => (
        <Section key={title} title={title}>
          {keyed(list).map(({ key, due }) => (
            <DueEntryRow due={due} isUnderItsDay key={key} />
          ))}
        </Section>
      ))}
      {reminders.length > 0 && (
        <Section title={t('یادآورهای امروز', 'Today’s reminders', 'تذكيرات اليوم')}>
          {reminders.map((reminder) => (
            <TodayReminder key={reminder.id} onPress={() => leaveTo('/app/reminders')} reminder={reminder} />
          ))}
        </Section>
      )}
    </AppSheetFrame>
  );
}

/**
 * Headings also serve as React keys where the sections of dues are listed, so two of those
 * sections must not share a title.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className="flex flex-col gap-8 pb-12">
    <GroupHeading>{title}</GroupHeading>
    {children}
  </section>
);

/**
 * One reminder as a single pressable line. It does not navigate by itself; the sheet passes in
 * what a press does, so that closing and leaving stay in one place.
 */
function TodayReminder({ reminder, onPress }: { reminder: ReminderDaily; onPress: () => void }) {
  const t = useTexts();
  const language = useLanguage();
  const { kind, timeOfDay, title } = reminder;
  // Stands in for a title that is empty or only spaces, since the title is trimmed before it is
  // tested. A reminder of kind 'tx_log' then gets its own name, and the other kinds share the
  // general one.
  const usualTitle =
    kind === 'tx_log'
      ? t('یادآوریِ ثبت تراکنش‌ها', 'Transaction logging reminder', 'تذكير تسجيل المعاملات')
      : t('یادآور', 'Reminder', 'تذكير');
  return (
    <Button className="flex items-center gap-10 py-6 text-start data-pressed:opacity-60" onPress={onPress}>
      <IconTile icon="notifications_active" size={36} />
      <span className="line-clamp-2 whole-words text-body">{title.trim() || usualTitle}</span>
      <bdi className="text-caption text-text-muted">{localizedDigits(timeOfDay, language)}</bdi>
    </Button>
  );
}
