/*
 * Tells how the changes made on phones fared over a number of days. The card picks the report for
 * `days` and leaves it to `ReportView` to call `Outcome` with the loaded data. `Outcome` turns the
 * totals into one verdict, then lists kinds of data and reasons for refusal. Conflicts and
 * rejections count as failures throughout, while duplicates count as harmless.
 */
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { ReportView } from '../../../common/index.ts';
import type { Sync, SyncEntity } from '../../logic/reports.ts';
import { percentText, timesText, toneOf } from '../../logic/texts.ts';
import { syncOf } from '../../store/reports.ts';
import { Latin, Nothing, Remark, Row, Rows, TonePill } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/** What became of the changes that phones made without the server. */
export function SyncCard({ days }: { days: number }) {
  const { t } = useWriting();
  // Used twice: as the heading of the card and as the name that `ReportView` gets for the report.
  const title = t('همگام‌سازی آفلاین', 'Offline changes', 'التغييرات دون اتصال');
  return (
    <TitledCard
      accentIcon
      icon="sync"
      subtitle={t(
        'سرنوشت تغییرهایی که روی گوشی‌ها ثبت شده',
        'What became of the changes made on phones',
        'ما آلت إليه التغييرات على الهواتف',
      )}
      title={title}
    >
      <ReportView report={syncOf(days)} title={title}>
        {(report) => <Outcome report={report} />}
      </ReportView>
    </TitledCard>
  );
}

/**
 * Both limits cut the lists with `slice`, which keeps the first entries in the order of the
 * report. Nothing is sorted here, so the report has to put the important ones first.
 */
const mostEntities = 10;
const mostReasons = 5;

function Outcome({ report: { totals, entities, reasons } }: { report: Sync }) {
  const writing = useWriting();
  const { t } = writing;
  const failed = totals.conflict + totals.rejected;
  // Duplicates enlarge the whole but not the failures. With 90 applied, 5 duplicate, 2 in conflict
  // and 3 rejected, `failed` is 5, `all` is 100 and the share is 5 percent.
  const all = totals.applied + totals.duplicate + failed;
  // Must come before the division below: with nothing synchronised the share would be 0 / 0, which
  // is NaN.
  if (all === 0) {
    return (
      <Nothing>
        {t(
          'در این بازه چیزی همگام نشد.',
          'Nothing was synchronised in this period.',
          'لم تجرِ أي مزامنة في هذه الفترة.',
        )}
      </Nothing>
    );
  }
  const share = (100 * failed) / all;
  const shareText = percentText(share, writing);
  // Without failures the tone is fixed as success; otherwise the share is judged with 1 and 5
  // percent as limits, the same ones that `EntityRow` uses.
  const tone = failed > 0 ? toneOf(share, 1, 5) : 'success';
  return (
    <>
      <p className="flex items-start gap-10 pb-8 text-body font-bold">
        <Icon color={readableColorOf(tone)} name={failed > 0 ? 'warning_amber' : 'verified'} size={22} />
        <span className="min-w-0">
          {failed > 0
            ? t(
                `${failed} تغییر کاربران ثبت نشد (${shareText} از کل).`,
                `${failed} changes were not kept (${shareText} of all).`,
                `${failed} تغييرات لم تُحفظ (${shareText} من الكل).`,
              )
            : t(`همه‌ی ${all} تغییر بدون مشکل ثبت شد.`, `All ${all} changes were kept.`, `حُفظت كل التغييرات (${all}).`)}
        </span>
      </p>
      <Rows>
        {entities.slice(0, mostEntities).map((entity) => (
          <EntityRow entity={entity} key={entity.entity} />
        ))}
      </Rows>
      {reasons.length > 0 && (
        <section className="pt-12">
          <PartHeading>{t('چرا رد شد', 'Why they were refused', 'سبب الرفض')}</PartHeading>
          <Rows>
            {reasons.slice(0, mostReasons).map(({ entity, reason, ops }) => (
              <Row
                key={`${entity} ${reason}`}
                title={<Latin>{`${entity}: ${reason}`}</Latin>}
                trailing={<span className="font-bold text-danger">{timesText(ops, writing)}</span>}
              />
            ))}
          </Rows>
        </section>
      )}
      <Remark>
        {t(
          '«تکراری» یعنی همان تغییر دوباره فرستاده شد؛ بی‌ضرر است.',
          '“Repeated” means that the same change was sent twice; it does no harm.',
          '«مكرر» يعني أن التغيير نفسه أُرسل مرتين؛ ولا ضرر منه.',
        )}
      </Remark>
    </>
  );
}

/**
 * `failedRate` comes from the report as a fraction, unlike the overall share, which `Outcome`
 * computes from counts. The pill shows only when something was rejected or in conflict, so
 * duplicates alone leave the row without one. An empty entity name becomes a dash.
 */
function EntityRow({ entity: { entity, applied, rejected, conflict, duplicate, failedRate } }: { entity: SyncEntity }) {
  const writing = useWriting();
  const { t } = writing;
  const share = percentText(failedRate * 100, writing);
  return (
    <Row
      detail={[
        t(`ثبت شد ${applied}`, `${applied} kept`, `محفوظ ${applied}`),
        t(`رد شد ${rejected}`, `${rejected} refused`, `مرفوض ${rejected}`),
        t(`تعارض ${conflict}`, `${conflict} in conflict`, `متعارض ${conflict}`),
        t(`تکراری ${duplicate}`, `${duplicate} repeated`, `مكرر ${duplicate}`),
      ].join(' • ')}
      title={<Latin>{entity || '—'}</Latin>}
      trailing={
        rejected + conflict > 0 && (
          <TonePill tone={toneOf(failedRate * 100, 1, 5)}>
            {t(`${share} ناموفق`, `${share} not kept`, `${share} لم تُحفظ`)}
          </TonePill>
        )
      }
    />
  );
}
