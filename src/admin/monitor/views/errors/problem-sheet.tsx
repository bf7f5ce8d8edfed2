// One problem: whom it hits, since when, and what is needed to mend it.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { localizedDigits } from '#core/model/format.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { BarChart } from '#core/ui/charts/bar-chart.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { copyText } from '#core/ui/messages/sharing.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { FigureTile, ReportView, TileGrid } from '../../../common/index.ts';
import { isOpenProblem, problemState, sourceLook } from '../../logic/kinds.ts';
import type { Occurrence, ProblemDetail } from '../../logic/reports.ts';
import { agoText, countText, dayText, momentText, unknownFigure } from '../../logic/texts.ts';
import { type Decision, decideProblem } from '../../store/problems.ts';
import { problemOf } from '../../store/reports.ts';
import { sparseBars } from '../bars.ts';
import { Latin, MethodBadge, Remark, Row, Rows } from '../pieces.tsx';
import { showUserActivity } from '../users/user-sheet.tsx';
import { useWriting } from '../writing.ts';
import { ProblemBadge } from './problem-badge.tsx';

/**
 * Needs only the fingerprint, so whoever opens it doesn’t have to hold the details: problemOf
 * names the report, and Detail is drawn with the problem that ReportView hands out. The title
 * serves both the frame and the report.
 */
export function ProblemSheet({ fingerprint }: { fingerprint: string }) {
  const { t } = useWriting();
  const title = t('مشکل', 'Problem', 'المشكلة');
  return (
    <AppSheetFrame title={title}>
      <ReportView report={problemOf(fingerprint)} title={title}>
        {(problem) => <Detail problem={problem} />}
      </ReportView>
    </AppSheetFrame>
  );
}

/**
 * Shows a message or a stack with its line breaks kept, from left to right in whatever language
 * the page is. It grows to at most 40% of the height of the window and then scrolls inside itself,
 * so that a long stack doesn’t push the parts below it far down.
 */
const Code = ({ children }: { children: string }) => (
  <pre
    className="mt-6 max-h-[40vh] overflow-auto rounded-12 bg-surface-muted p-12 text-left font-mono text-[0.6875rem] leading-relaxed"
    dir="ltr"
    // A long text is scrolled by the keyboard, too.
    // biome-ignore lint/a11y/noNoninteractiveTabindex: see above
    tabIndex={0}
  >
    {children}
  </pre>
);

/**
 * Lays out the loaded problem. The header, the six figures and the decisions are always there; the
 * chart, message, stack, versions, users and samples each stand under a condition of their own and
 * leave out their heading, too, when they have nothing to show. The chart needs one day with
 * server above 0: a series of zeros alone draws none.
 */
function Detail({ problem }: { problem: ProblemDetail }) {
  // Kept whole beside t, because countText, momentText, agoText and the others take the language
  // and the translator together.
  const writing = useWriting();
  const { t, language } = writing;
  const colors = useColors();
  const { source, kind, title, route, method, status, series, versions, events, recentUsers } = problem;
  // The line on who changed the state needs both statusChangedAt and statusChangedBy; with one of
  // them missing it is left out as a whole. An empty lastVersion is shown as unknownFigure.
  const { sampleMessage, sampleStack, statusChangedAt, statusChangedBy, lastVersion } = problem;
  // The source alone decides icon, label and tone. The header takes the tone through
  // readableColorOf, since it colours text; the chart takes it from the colours of the theme.
  const look = sourceLook(source);
  // Puts kind and message on the first line and the stack below. An empty message gives way to the
  // title: kind TypeError with the title “x is undefined” begins with “TypeError: x is undefined”.
  // The only button for it stands beside the stack, so there is no copying from here without a
  // sampleStack.
  const copy = () => copyText(`${kind}: ${sampleMessage || title}\n${sampleStack}`);
  return (
    <div className="flex flex-col gap-16">
      <header className="flex flex-col gap-6">
        <p className="flex flex-wrap items-center gap-8 font-bold" style={{ color: readableColorOf(look.tone) }}>
          <Icon name={look.icon} size={18} />
          {t(...look.label)}
          <ProblemBadge problem={problem} />
        </p>
        <h3 className="text-title-medium select-text">
          <Latin>{title}</Latin>
        </h3>
        <p className="flex flex-wrap items-center gap-8 text-caption text-text-muted">
          {route && method && <MethodBadge method={method} />}
          <Latin className="select-text">{[kind, route].filter(Boolean).join(' • ')}</Latin>
        </p>
        {statusChangedAt && statusChangedBy && (
          <p className="text-caption text-text-muted">
            {[t(...problemState(status)), statusChangedBy, momentText(statusChangedAt, writing)].join(' • ')}
          </p>
        )}
      </header>
      <TileGrid>
        <FigureTile
          icon="repeat"
          title={t('کل رخدادها', 'All times', 'كل المرات')}
          value={countText(problem.occurrences, writing)}
        />
        <FigureTile
          icon="date_range"
          title={t('۳۰ روز اخیر', 'Last 30 days', 'آخر 30 يومًا')}
          value={countText(problem.windowOccurrences, writing)}
        />
        <FigureTile
          icon="people_outline"
          title={t('کاربر درگیر', 'Affected users', 'مستخدمون متأثرون')}
          value={countText(problem.users, writing)}
        />
        <FigureTile
          icon="fiber_new"
          title={t('اولین بار', 'First', 'أول مرة')}
          value={dayText(problem.firstSeen, writing)}
        />
        <FigureTile
          icon="update"
          title={t('آخرین بار', 'Last', 'آخر مرة')}
          value={agoText(problem.lastSeen, writing)}
        />
        <FigureTile
          icon="phone_android"
          title={t('آخرین نسخه', 'Latest version', 'آخر إصدار')}
          value={lastVersion ? localizedDigits(lastVersion, language) : unknownFigure}
        />
      </TileGrid>
      {series.some(({ server }) => server > 0) && (
        <section>
          <PartHeading>{t('۳۰ روز اخیر', 'Last 30 days', 'آخر 30 يومًا')}</PartHeading>
          <BarChart
            barWidth={8}
            color={colors[look.tone]}
            points={sparseBars(series, ({ server }) => server, writing)}
          />
        </section>
      )}
      {sampleMessage && (
        <section>
          <PartHeading>{t('پیام', 'Message', 'الرسالة')}</PartHeading>
          <Code>{sampleMessage}</Code>
        </section>
      )}
      {sampleStack && (
        <section>
          <div className="flex items-center justify-between gap-12">
            <PartHeading>{t('مسیر اجرا', 'Where in the code', 'موضعه في الكود')}</PartHeading>
            <AppButton
              icon="content_copy"
              label={t('کپی', 'Copy', 'نسخ')}
              onPress={() => void copy()}
              size="xs"
              variant="ghost"
            />
          </div>
          <Code>{sampleStack}</Code>
        </section>
      )}
      {versions.length > 0 && (
        <section>
          <PartHeading>{t('نسخه‌های اپ', 'Versions of the app', 'إصدارات التطبيق')}</PartHeading>
          <div className="flex flex-wrap gap-6 pt-6">
            {versions.map(({ name, count }) => (
              <StatusChip
                key={name}
                label={`${name === 'unknown' ? t('نامشخص', 'Unknown', 'غير معروف') : localizedDigits(name, language)} • ${countText(count, writing)}`}
              />
            ))}
          </div>
        </section>
      )}
      {recentUsers.length > 0 && (
        <section>
          <PartHeading>{t('کاربران درگیر', 'Affected users', 'مستخدمون متأثرون')}</PartHeading>
          <Rows>
            {recentUsers.map(({ userId, name, lastSeen }) => (
              <Row
                key={userId}
                // Nobody without an id has an activity to be shown.
                onPress={userId ? () => showUserActivity(userId, name) : undefined}
                title={name || t('بی‌نام', 'No name', 'بلا اسم')}
                trailing={<span className="text-caption text-text-muted">{agoText(lastSeen, writing)}</span>}
              />
            ))}
          </Rows>
        </section>
      )}
      {events.length > 0 && (
        <section>
          <PartHeading>{t('نمونه‌های اخیر', 'Recent samples', 'أمثلة حديثة')}</PartHeading>
          <Rows>
            {events.map((event, index) => (
              <Row
                detail={localizedDigits(event.appVersion, language)}
                // biome-ignore lint/suspicious/noArrayIndexKey: several may have come in one moment
                key={index}
                onPress={() => showOccurrence(event)}
                title={momentText(event.createdAt, writing)}
                trailing={<span className="text-caption text-text-muted">{event.userName || unknownFigure}</span>}
              />
            ))}
          </Rows>
        </section>
      )}
      <Decisions problem={problem} />
    </div>
  );
}

/**
 * The event comes from the problem already loaded, so this sheet asks for nothing more. void marks
 * that nobody waits for the sheet to close.
 */
const showOccurrence = (event: Occurrence) => void showAppSheet(() => <OccurrenceSheet event={event} />);

/**
 * Lists the facts of a single occurrence. The values go to FactList as they are, also when empty;
 * only the message is wrapped, and only if there is one, so that an empty one doesn’t become an
 * element. The wrapped message has a key because it stands in an array.
 */
function OccurrenceSheet({ event }: { event: Occurrence }) {
  const writing = useWriting();
  const { t } = writing;
  return (
    <AppSheetFrame title={t('نمونه‌ی رخداد', 'One of the times', 'إحدى المرات')}>
      <FactList
        rows={[
          [t('زمان', 'Time', 'الوقت'), momentText(event.createdAt, writing)],
          [t('کاربر', 'User', 'المستخدم'), event.userName],
          [t('کد پاسخ', 'Answer', 'الإجابة'), event.statusCode],
          [t('نسخه', 'Version', 'الإصدار'), localizedDigits(event.appVersion, writing.language)],
          [t('پلتفرم', 'Platform', 'المنصة'), event.platform],
          [t('شناسه‌ی درخواست', 'Request id', 'معرّف الطلب'), event.requestId],
          [t('پیام', 'Message', 'الرسالة'), event.message && <Latin key="message">{event.message}</Latin>],
        ]}
      />
    </AppSheetFrame>
  );
}

/**
 * Shows the buttons that change the state, or a remark to those who lack the right. Which buttons
 * there are depends on the present status, so it has to be drawn with the status of the same
 * problem whose fingerprint is sent.
 */
function Decisions({ problem: { fingerprint, status } }: { problem: ProblemDetail }) {
  const { t } = useWriting();
  // Read through the atom, so a change of the permissions while the sheet is open draws this part
  // anew. It decides only what is shown here.
  const mayDecide = useAtomValue(permissionSetProvider).allows('monitor_manage');
  // One busy flag serves all the buttons: while a decision is being saved, neither “Resolved” nor
  // “Ignore” can be pressed, so two decisions from this sheet don’t overtake each other.
  const { busy, save } = useSaving(t('وضعیت عوض نشد', 'The state wasn’t changed', 'لم تتغير الحالة'));
  // The answer of decideProblem goes through dataOrThrow inside the first function, so that a
  // failure reaches save as an exception and not as an ordinary result. The toast of success is
  // handed over apart from it, as the second function.
  const decide = (decision: Decision) =>
    void save(
      async () => dataOrThrow(await decideProblem(fingerprint, decision)),
      () => showToast({ kind: 'success', title: t('وضعیت به‌روز شد', 'State updated', 'حُدّثت الحالة') }),
    );
  // Stands below the hooks on purpose: React needs the same hooks in the same order at each
  // drawing, also when the right comes or goes in between.
  if (!mayDecide) {
    return (
      <Remark>
        {t(
          'برای تغییر وضعیت، دسترسی «مدیریت خطاها» لازم است.',
          'Changing the state needs the right to manage errors.',
          'يتطلب تغيير الحالة صلاحية إدارة الأخطاء.',
        )}
      </Remark>
    );
  }
  // A plain function that returns an element, called as button(…) and not used as a tag. As a
  // component defined in here it would be a new type at each drawing, and React would mount the
  // buttons afresh every time. It closes over busy and decide, so the calls below give only what
  // differs.
  const button = (decision: Decision, label: string, variant: 'success' | 'secondary') => (
    <AppButton disabled={busy} fullWidth label={label} onPress={() => decide(decision)} variant={variant} />
  );
  // An open problem can be resolved or ignored; for any other the one way on is “Open again”,
  // which sends the decision 'open'. From this sheet, then, a problem in the second branch is
  // opened first and only after that given another state.
  return isOpenProblem(status) ? (
    <div className="grid grid-cols-[repeat(auto-fit,minmax(9rem,1fr))] gap-10">
      {button('resolved', t('حل شد', 'Resolved', 'حُلّت'), 'success')}
      {button('ignored', t('نادیده بگیر', 'Ignore', 'تجاهل'), 'secondary')}
    </div>
  ) : (
    button('open', t('بازگشایی', 'Open again', 'إعادة الفتح'), 'secondary')
  );
}
