// Who asked for one path in the last seven days, and how that went.
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { FigureTile, ReportView, TileGrid } from '../../../common/index.ts';
import type { EndpointActivity, NamedCount } from '../../logic/reports.ts';
import { shortRoute } from '../../logic/services.ts';
import { classTone, countText, statusTone } from '../../logic/texts.ts';
import { endpointOf } from '../../store/reports.ts';
import { AnswerTiles, TookAt } from '../call-figures.tsx';
import { Latin, MethodBadge, Nothing, Row, Rows, TonePill } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/**
 * A plain function and no hook, so press handlers can call it. The route has to be the full one,
 * because the sheet looks up its report by it; the short form is for display only. The result of
 * showAppSheet is dropped, so callers cannot wait for the sheet to close.
 */
export const openEndpoint = (method: string, route: string) =>
  void showAppSheet(() => <EndpointSheet method={method} route={route} />);

/**
 * The heading with method and path stands outside the ReportView, so it does not depend on the
 * answer. A count of 0 ends in Nothing, and Activity is mounted only for a path that was called.
 */
function EndpointSheet({ method, route }: { method: string; route: string }) {
  const { t } = useWriting();
  const title = t('فراخوانی‌های ۷ روز', 'Calls of 7 days', 'استدعاءات 7 أيام');
  return (
    <AppSheetFrame title={title}>
      <p className="flex flex-wrap items-center gap-8 pb-12">
        <MethodBadge method={method} />
        <Latin className="font-bold select-text">{shortRoute(route)}</Latin>
      </p>
      <ReportView report={endpointOf(method, route)} title={title}>
        {(activity) => (activity.count === 0 ? <Nothing /> : <Activity activity={activity} />)}
      </ReportView>
    </AppSheetFrame>
  );
}

/**
 * The class name serves as key, as label and as the source of the tone, so a name may come only
 * once in the list. The order of the list is kept.
 */
export const StatusClasses = ({ classes }: { classes: readonly NamedCount[] }) => {
  const writing = useWriting();
  return (
    <div className="flex flex-wrap gap-8 pt-8">
      {classes.map(({ name, count }) => (
        <TonePill key={name} tone={classTone(name)}>
          {`${name} • ${countText(count, writing)}`}
        </TonePill>
      ))}
    </div>
  );
};

/**
 * Expects an activity with at least one call, which EndpointSheet checks first. The whole activity
 * is spread into AnswerTiles, so renaming a field of EndpointActivity can reach those tiles even
 * though it is not named here.
 */
function Activity({ activity }: { activity: EndpointActivity }) {
  const writing = useWriting();
  const { t } = writing;
  const { count, statusClasses, topUsers, recent } = activity;
  // Stands in for a missing name in both lists below. They fall back with || and not ??, so a name
  // that is there but empty is replaced as well.
  const nobody = t('بدون ورود', 'Not signed in', 'دون تسجيل دخول');
  return (
    <div className="flex flex-col gap-16">
      <TileGrid>
        <FigureTile icon="call_made" title={t('کل', 'All', 'الكل')} value={countText(count, writing)} />
        <AnswerTiles {...activity} />
      </TileGrid>
      <section>
        <PartHeading>{t('وضعیت پاسخ‌ها', 'Answers by status', 'الإجابات بحسب الحالة')}</PartHeading>
        <StatusClasses classes={statusClasses} />
      </section>
      <section>
        <PartHeading>{t('کاربران', 'Users', 'المستخدمون')}</PartHeading>
        <Rows>
          {topUsers.map(({ name, count: calls }, index) => (
            <Row
              // biome-ignore lint/suspicious/noArrayIndexKey: several may have one name
              key={index}
              title={name || nobody}
              trailing={<span className="text-caption">{countText(calls, writing)}</span>}
            />
          ))}
        </Rows>
      </section>
      <section>
        <PartHeading>{t('آخرین درخواست‌ها', 'Latest requests', 'آخر الطلبات')}</PartHeading>
        <Rows>
          {recent.map(({ userName, status, durationMs, createdAt }, index) => (
            <Row
              // biome-ignore lint/suspicious/noArrayIndexKey: several may have come in one moment
              key={index}
              leading={<TonePill tone={statusTone(status)}>{countText(status, writing)}</TonePill>}
              title={userName || nobody}
              trailing={<TookAt createdAt={createdAt} durationMs={durationMs} />}
            />
          ))}
        </Rows>
      </section>
    </div>
  );
}
