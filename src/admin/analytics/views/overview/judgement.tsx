// The two cards that judge the period: its verdict, and what needs attention. They wait until each report they read has
// answered or failed, so that no verdict changes under the reader's eyes.
import { useAtomValue } from 'jotai';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { type ColorToken, colorOf } from '#core/ui/theme/palette.ts';
import { type Finding, findingsIn, overviewVerdict } from '../../logic/judgement.ts';
import type { Period } from '../../logic/period.ts';
import { reportOf } from '../../store/reports.ts';
import { VerdictCard } from '../verdict-card.tsx';

export function Judgement({ period }: { period: Period }) {
  const t = useTexts();
  const language = useLanguage();
  const overview = useAtomValue(reportOf('overview', period));
  const revenue = useAtomValue(reportOf('revenue', period));
  const lifecycle = useAtomValue(reportOf('lifecycle', period));
  const support = useAtomValue(reportOf('support', period));
  const features = useAtomValue(reportOf('features', period));
  // A report is still awaited while it has neither a value nor an error. If revenue has failed and
  // the other four have values, the wait is over and the verdict is formed without revenue.
  const isWaiting = [overview, revenue, lifecycle, support, features].some(({ value, error }) => !value && !error);
  // Past the wait, a missing overview means that report failed. Nothing can be judged without it,
  // so both cards stay away; any of the other four may be missing.
  if (isWaiting || !overview.value) return null;
  // Revenue, lifecycle and support may be undefined here and are passed on as such. Features is
  // absent because it serves the findings, not the verdict.
  const known = {
    overview: overview.value,
    revenue: revenue.value,
    lifecycle: lifecycle.value,
    support: support.value,
  };
  const findings = findingsIn(overview.value, features.value, language);
  return (
    <>
      <VerdictCard verdict={overviewVerdict(known, t, language)} />
      {findings.length > 0 && <AttentionCard findings={findings} />}
    </>
  );
}

/**
 * The record covers each severity, so a new one fails to compile until it gets a colour.
 */
const dots: Readonly<Record<Finding['severity'], ColorToken>> = {
  high: 'danger',
  medium: 'warning',
  low: 'textMuted',
};

/**
 * Expects at least one finding, which the caller checks. Rows are keyed by the English title, the
 * second text of the triple, so keys stay the same when the language changes; two findings must
 * not share that title.
 */
function AttentionCard({ findings }: { findings: readonly Finding[] }) {
  const t = useTexts();
  return (
    <AppCard>
      <h2 className="flex items-center gap-7 pb-8 text-body font-bold text-warning">
        <Icon name="report_problem" size={16} />
        {t('نیاز به توجه', 'Needs attention', 'يحتاج إلى انتباه')}
      </h2>
      <ul className="flex flex-col gap-10">
        {findings.map(({ severity, title, detail }) => (
          <li className="flex items-start gap-10" key={title[1]}>
            <span className="mt-8 size-7 shrink-0 rounded-full" style={{ background: colorOf(dots[severity]) }} />
            <div className="min-w-0">
              <p className="text-body font-bold">{t(...title)}</p>
              <p className="text-caption text-text-secondary">{t(...detail)}</p>
            </div>
          </li>
        ))}
      </ul>
    </AppCard>
  );
}
