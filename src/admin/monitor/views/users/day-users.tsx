/*
 * Lists the users of a single day, today at first, and lets one pick another through a Jalali
 * calendar. The card keeps the chosen day as a text, from which the heading, the button and the
 * report follow. The list itself is exported and knows nothing of the picker: it needs only the
 * day.
 */
import { useState } from 'react';
import { isoDateText } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { showJalaliDatePicker } from '#core/ui/fields/jalali-date-picker.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { ReportView } from '../../../common/index.ts';
import type { DayUser } from '../../logic/reports.ts';
import { dayText, errorsText, requestsText } from '../../logic/texts.ts';
import { dayUsersOf } from '../../store/reports.ts';
import { Latin, Remark } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { UserRow } from './user-row.tsx';

export function DayUsersCard() {
  const writing = useWriting();
  const { t } = writing;
  // Empty stands for today; otherwise it is a date as isoDateText writes it, which is also what
  // the report is asked with.
  const [day, setDay] = useState('');
  const choose = async () => {
    // Noon without a zone is read as local time, which keeps the date on the same calendar day. A
    // bare date would be read as midnight UTC and fall on the day before wherever the clock runs
    // behind UTC.
    const picked = await showJalaliDatePicker(day ? new Date(`${day}T12:00:00`) : undefined);
    // Leaving the picker without a choice keeps the current day. A later moment than now is pulled
    // back to now, so the report is not asked for a day in the future.
    if (picked) setDay(isoDateText(Math.min(+picked, now())));
  };
  return (
    <TitledCard
      accentIcon
      icon="people"
      subtitle={t('پرکارترین‌ها', 'The busiest', 'الأكثر نشاطًا')}
      title={
        day
          ? t('کاربران آن روز', 'Users of that day', 'مستخدمو ذلك اليوم')
          : t('کاربران امروز', 'Users of today', 'مستخدمو اليوم')
      }
      trailing={
        <AppButton
          icon="calendar_today"
          label={day ? dayText(day, writing) : t(...words.today)}
          onPress={() => void choose()}
          size="xs"
          variant="secondary"
        />
      }
    >
      <DayUsers day={day} />
    </TitledCard>
  );
}

/**
 * With exactly 50 users the list is whole and no remark follows; with 51 the last is dropped and
 * the remark says so.
 */
const mostShown = 50;

/** @param day today without one */
export function DayUsers({ day }: { day: string }) {
  const { t } = useWriting();
  return (
    <ReportView report={dayUsersOf(day)} title={t('کاربران روز', 'Users of the day', 'مستخدمو اليوم')}>
      {(users) =>
        users.length === 0 ? (
          <EmptyNotice
            title={t('در این روز کسی فعالیتی نداشت', 'Nobody was active on this day', 'لم ينشط أحد في هذا اليوم')}
          />
        ) : (
          <>
            <ShowMoreList collapsedCount={6}>
              {users.slice(0, mostShown).map((user) => (
                <DayUserRow key={user.userId} user={user} />
              ))}
            </ShowMoreList>
            {users.length > mostShown && (
              <Remark>
                {t(
                  `فقط ${mostShown} کاربر نخست این روز`,
                  `Only the first ${mostShown} users of this day`,
                  `أول ${mostShown} مستخدمين في هذا اليوم فقط`,
                )}
              </Remark>
            )}
          </>
        )
      }
    </ReportView>
  );
}

/**
 * An empty top route gives no detail, and errors take up a line of their own only when there are
 * some.
 */
function DayUserRow({ user: { userId, name, client, topRoute, requests, errors } }: { user: DayUser }) {
  const writing = useWriting();
  return (
    <UserRow
      client={client}
      detail={topRoute && <Latin>{topRoute}</Latin>}
      name={name}
      trailing={
        <span className="text-caption font-bold">
          {requestsText(requests, writing)}
          {errors > 0 && <span className="block text-danger">{errorsText(errors, writing)}</span>}
        </span>
      }
      userId={userId}
    />
  );
}
