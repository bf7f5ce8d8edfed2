// What one person did in the last seven days, as far as the server knows.

import type { ReactNode } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { BarChart } from '#core/ui/charts/bar-chart.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { FigureTile, ReportView, TileGrid } from '../../../common/index.ts';
import { platformLook } from '../../logic/kinds.ts';
import type { UserActivity } from '../../logic/reports.ts';
import { shortRoute } from '../../logic/services.ts';
import { agoText, countText, dayText, errorsText, requestsText, statusTone } from '../../logic/texts.ts';
import { userActivityOf } from '../../store/reports.ts';
import { StatusClasses } from '../api/endpoint-sheet.tsx';
import { sparseBars } from '../bars.ts';
import { AnswerTiles, TookAt } from '../call-figures.tsx';
import { ActionDot, EventList } from '../live/live-tab.tsx';
import { Latin, MethodBadge, Nothing, Row, Rows, TonePill } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { clientText } from './client-text.ts';

/**
 * Opens the sheet and gives nothing back, so a caller can't wait for it to close. The name travels
 * along with the id so that the sheet has a title before the activity has been loaded.
 */
export const showUserActivity = (userId: string, name: string) =>
  void showAppSheet(() => <UserSheet name={name} userId={userId} />);

/**
 * The report is found by the id alone; the name serves as nothing but a title. Activity is drawn
 * from within ReportView, which hands it the loaded report, so nothing in there has to deal with a
 * missing one.
 */
function UserSheet({ userId, name }: { userId: string; name: string }) {
  const { t } = useWriting();
  // Callers pass the name as it is, possibly empty, so the test must catch an empty string too; a
  // check for null or undefined alone would leave the sheet without a title.
  const title = name || t('کاربر بی‌نام', 'User without a name', 'مستخدم بلا اسم');
  return (
    <AppSheetFrame title={title}>
      <ReportView report={userActivityOf(userId)} title={title}>
        {(activity) => <Activity activity={activity} />}
      </ReportView>
    </AppSheetFrame>
  );
}

/**
 * A heading with its content. It does not look whether there is any content: Activity decides that
 * part by part, before it comes to this.
 */
const Part = ({ title, children }: { title: string; children: ReactNode }) => (
  <section>
    <PartHeading>{title}</PartHeading>
    {children}
  </section>
);

/**
 * Puts the figures first and the lists below them. Versions and paths keep their heading even when
 * empty and say that there is nothing; the other parts vanish with their heading when they have no
 * rows. The chart of hours is drawn for exactly 24 entries, because the position of an entry is
 * its hour: the first is labelled 0, the last 23.
 */
function Activity({ activity }: { activity: UserActivity }) {
  // Kept whole as well as taken apart, because the text helpers are plain functions that can't
  // call hooks and need the words and the language handed to them.
  const writing = useWriting();
  const { t } = writing;
  // The username may be missing and then takes no line. Where it is shown it stands in a bdi
  // element, so that its own direction does not disturb the text around it.
  const { username, totalRequests, firstSeen, lastSeen } = activity;
  // The order of these lists is kept as it came. For clients it carries meaning: the first one
  // gets the "Present" mark, so sorting them here would mark the wrong version. Clients are keyed
  // by platform and version together, and routes by method and path, since one half alone may
  // occur several times: GET and POST on the same path are two rows.
  const { clients, statusClasses, hourly, topRoutes, ips, slowest, securityEvents, audits, recent } = activity;
  // For AnswerTiles the count is written after the spread activity, so the total of requests is
  // what it gets as count, whatever the activity itself may hold under that name.
  return (
    <div className="flex flex-col gap-16">
      {username && <bdi className="text-caption text-text-muted">{localizedDigits(username, writing.language)}</bdi>}
      <TileGrid>
        <FigureTile
          icon="call_made"
          title={t('درخواست در ۷ روز', 'Requests in 7 days', 'الطلبات في 7 أيام')}
          value={countText(totalRequests, writing)}
        />
        <AnswerTiles {...activity} count={totalRequests} />
        <FigureTile
          icon="event"
          title={t('اولین فعالیت', 'First seen', 'أول نشاط')}
          value={dayText(firstSeen, writing)}
        />
        <FigureTile
          icon="update"
          title={t('آخرین فعالیت', 'Last seen', 'آخر نشاط')}
          value={agoText(lastSeen, writing)}
        />
      </TileGrid>
      <Part title={t('نسخه‌ها (۳۰ روز اخیر)', 'Versions (last 30 days)', 'الإصدارات (آخر 30 يومًا)')}>
        {clients.length === 0 ? (
          <Nothing />
        ) : (
          <Rows>
            {clients.map((client, index) => (
              <Row
                detail={`${requestsText(client.requests, writing)} • ${agoText(client.lastSeen, writing)}`}
                key={`${client.platform} ${client.appVersion}`}
                leading={<Icon name={platformLook(client.platform).icon} size={18} />}
                title={clientText(client, writing)}
                trailing={index === 0 && <TonePill tone="success">{t('فعلی', 'Present', 'الحالي')}</TonePill>}
              />
            ))}
          </Rows>
        )}
      </Part>
      {statusClasses.length > 0 && (
        <Part title={t('وضعیت پاسخ‌ها', 'Answers by status', 'الإجابات بحسب الحالة')}>
          <StatusClasses classes={statusClasses} />
        </Part>
      )}
      {hourly.length === 24 && (
        <Part title={t('فعالیت در ساعت‌های روز', 'Activity by hour', 'النشاط بحسب الساعة')}>
          <BarChart
            barWidth={8}
            height={90}
            points={sparseBars(
              hourly.map((calls, hour) => ({ label: String(hour), calls })),
              ({ calls }) => calls,
              writing,
            )}
          />
        </Part>
      )}
      <Part title={t('مسیرهای پرتکرار', 'Paths called most', 'المسارات الأكثر استدعاءً')}>
        {topRoutes.length === 0 && <Nothing />}
        <Rows>
          {topRoutes.map(({ method, route, count, errorCount: errors }) => (
            <Row
              detail={errors > 0 && <span className="text-danger">{errorsText(errors, writing)}</span>}
              key={`${method} ${route}`}
              leading={<MethodBadge method={method} />}
              title={<Latin>{shortRoute(route)}</Latin>}
              trailing={<span className="text-caption font-bold">{countText(count, writing)}</span>}
            />
          ))}
        </Rows>
      </Part>
      {ips.length > 0 && (
        <Part title={t('IPها', 'IP addresses', 'عناوين IP')}>
          <Rows>
            {ips.map(({ name, count }) => (
              <Row
                key={name}
                title={<Latin>{name}</Latin>}
                trailing={<span className="text-caption">{countText(count, writing)}</span>}
              />
            ))}
          </Rows>
        </Part>
      )}
      {slowest.length > 0 && (
        <Part title={t('کندترین درخواست‌ها', 'Slowest requests', 'أبطأ الطلبات')}>
          <Calls calls={slowest} />
        </Part>
      )}
      {securityEvents.length > 0 && (
        <Part title={t('ورود و امنیت', 'Sign-ins and security', 'الدخول والأمان')}>
          <EventList events={securityEvents} />
        </Part>
      )}
      {audits.length > 0 && (
        <Part title={t('تغییرها', 'Changes', 'التغييرات')}>
          <Rows>
            {audits.map(({ action, table, createdAt }, index) => (
              <Row
                // biome-ignore lint/suspicious/noArrayIndexKey: several may have come in one moment
                key={index}
                leading={<ActionDot action={action} />}
                title={<Latin>{`${action} • ${table}`}</Latin>}
                trailing={<span className="text-caption text-text-muted">{agoText(createdAt, writing)}</span>}
              />
            ))}
          </Rows>
        </Part>
      )}
      {recent.length > 0 && (
        <Part title={t('آخرین درخواست‌ها', 'Latest requests', 'آخر الطلبات')}>
          <Calls calls={recent} />
        </Part>
      )}
    </div>
  );
}

/**
 * Serves the slowest requests as well as the latest ones. The type is taken from the latest, so
 * both lists must keep the same fields. Rows stay in the order given, which is what tells the two
 * parts apart.
 */
function Calls({ calls }: { calls: UserActivity['recent'] }) {
  const writing = useWriting();
  // Method and status stand together at the start of a row, and the status takes its colour from
  // its value. Duration and age go to TookAt as raw values, to be put into words there.
  return (
    <Rows>
      {calls.map(({ method, route, status, durationMs, createdAt }, index) => (
        <Row
          // biome-ignore lint/suspicious/noArrayIndexKey: several may have come in one moment
          key={index}
          leading={
            <>
              <MethodBadge method={method} />
              <TonePill tone={statusTone(status)}>{countText(status, writing)}</TonePill>
            </>
          }
          title={<Latin>{shortRoute(route)}</Latin>}
          trailing={<TookAt createdAt={createdAt} durationMs={durationMs} />}
        />
      ))}
    </Rows>
  );
}
