/*
 * Shows who used the app most over a chosen number of days, with chips that narrow the list to one
 * kind of user. The card owns both choices: the period selects the report, while the kind filters
 * rows already in it and so needs no new one. The inner part keeps no state of its own; it draws
 * chips, rows and remarks from the report and tells the card which chip was pressed.
 */
import { useState } from 'react';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import { ReportView } from '../../../common/index.ts';
import { type Segment, segmentLook, segments } from '../../logic/kinds.ts';
import type { ActiveUser, Users } from '../../logic/reports.ts';
import { countText, requestsText } from '../../logic/texts.ts';
import { usersOf } from '../../store/reports.ts';
import { DaysFilter, Nothing, Remark, TonePill } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { UserRow } from './user-row.tsx';

export function ActiveUsersCard() {
  const { t } = useWriting();
  const [days, setDays] = useState(30);
  // Null means no filter. The choice lives out here, above ReportView, so it survives a change of
  // period; pressing the chosen chip again sets it back to null.
  const [segment, setSegment] = useState<Segment | null>(null);
  const title = t('فعال‌ترین کاربران', 'Most active users', 'أنشط المستخدمين');
  return (
    <TitledCard
      accentIcon
      icon="leaderboard"
      subtitle={t('بر پایه‌ی شمار درخواست', 'By their requests', 'بحسب عدد الطلبات')}
      title={title}
    >
      <DaysFilter days={days} onChanged={setDays} options={[7, 30, 90]} />
      <ReportView report={usersOf(days)} title={title}>
        {(report) => (
          <Segments
            onSegment={(next) => setSegment(next === segment ? null : next)}
            report={report}
            selected={segment}
          />
        )}
      </ReportView>
    </TitledCard>
  );
}

/**
 * The cut to this number comes before the filter by kind, and the notice for an empty result names
 * the same number, so the two stay in step.
 */
const mostShown = 15;
/**
 * Object.keys is typed as plain strings, hence the cast; the chips follow the order of the entries
 * in `segments`.
 */
const segmentKeys = Object.keys(segments) as readonly Segment[];

interface SegmentsProps {
  report: Users;
  selected: Segment | null;
  onSegment: (segment: Segment) => void;
}

/**
 * The report's `segments` is renamed to `counts` because the imported table of looks already has
 * that name.
 */
function Segments({ report: { segments: counts, top, medianRequests }, selected, onSegment }: SegmentsProps) {
  const writing = useWriting();
  const { t } = writing;
  if (top.length === 0) return <Nothing />;
  // Taken from the front in the order the report gives; nothing is sorted here.
  const best = top.slice(0, mostShown);
  // The chips show counts from the report while the list holds 15 rows at most, so the numbers can
  // differ: a kind counted 40 times may have 3 rows here, or none, which brings up the notice.
  const shown = selected ? best.filter(({ segment }) => segment === selected) : best;
  const { atRisk, total } = counts;
  const number = (value: number, tone: 'danger' | (typeof segments)[Segment]['tone']) => (
    <b style={{ color: readableColorOf(tone) }}>{countText(value, writing)}</b>
  );
  return (
    <>
      <div className="flex flex-wrap gap-8 pt-12">
        {segmentKeys.map((key) => (
          <ChoiceChip
            color={colorOf(segments[key].tone)}
            key={key}
            label={
              <>
                {number(counts[key], segments[key].tone)} {t(...segments[key].label)}
              </>
            }
            onPress={() => onSegment(key)}
            selected={key === selected}
          />
        ))}
      </div>
      <Remark>
        {t(
          `از ${total} حساب، بر پایه‌ی روزهای فعال در همین بازه.`,
          `Of ${total} accounts, by the days on which they were active in this period.`,
          `من أصل ${total} حسابات، بحسب أيام النشاط في هذه الفترة.`,
        )}
      </Remark>
      {atRisk > 0 && (
        <p className="pt-4 text-caption text-danger">
          {t(
            `${atRisk} نفر بازه‌ی قبل فعال بودند و این بازه اصلاً نیامدند.`,
            `${atRisk} people were active in the period before and haven’t come at all in this one.`,
            `${atRisk} أشخاص كانوا نشطين في الفترة السابقة ولم يحضروا في هذه قط.`,
          )}
        </p>
      )}
      {shown.length === 0 ? (
        <EmptyNotice
          title={t(
            `بین ${mostShown} نفر اول، کسی از این دسته نیست`,
            `Nobody among the first ${mostShown} is of this kind`,
            `لا أحد من هذه الفئة بين أول ${mostShown}`,
          )}
        />
      ) : (
        <ShowMoreList collapsedCount={6}>
          {shown.map((user) => (
            <ActiveUserRow key={user.userId} user={user} />
          ))}
        </ShowMoreList>
      )}
      <Remark>
        {t(
          `میانه‌ی درخواست کاربران فعال: ${medianRequests}`,
          `Median of the active users: ${medianRequests} requests`,
          `وسيط المستخدمين النشطين: ${medianRequests} طلبات`,
        )}
      </Remark>
    </>
  );
}

/**
 * The kind of the user sets both the tone of the row and its first pill; the one for an unusual
 * amount is added below it and replaces nothing.
 */
function ActiveUserRow({ user }: { user: ActiveUser }) {
  const writing = useWriting();
  const { t } = writing;
  const { userId, name, client, requests, writes, activeDays, segment, unusual } = user;
  const { tone, label } = segmentLook(segment);
  return (
    <UserRow
      client={client}
      detail={[
        requestsText(requests, writing),
        t(`${writes} ثبت`, `${writes} changes`, `${writes} تغييرات`),
        t(`${activeDays} روز فعال`, `${activeDays} active days`, `${activeDays} أيام نشطة`),
      ].join(' • ')}
      name={name}
      tone={tone}
      trailing={
        <span className="flex flex-col items-end gap-4">
          <TonePill tone={tone}>{t(...label)}</TonePill>
          {unusual && <TonePill tone="warning">{t('حجم غیرعادی', 'Unusually many', 'حجم غير عادي')}</TonePill>}
        </span>
      }
      userId={userId}
    />
  );
}
