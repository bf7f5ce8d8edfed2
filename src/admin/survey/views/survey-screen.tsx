// How people like the app. Each part is read by itself, so that one that fails leaves the others standing.
import { useAtom, useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import { AnswerView } from '#core/live/answer-view.tsx';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { StaffPage } from '../../common/index.ts';
import { surveyAnswersProvider, surveyCountsProvider, surveyPolicyProvider } from '../store/survey.ts';
import { AnswerCard } from './answer-card.tsx';
import { PolicyCard } from './policy-card.tsx';
import { SummaryCard } from './summary-card.tsx';
import { TrendCard } from './trend-card.tsx';

/**
 * Must stay at 5, the value from which surveyAnswersProvider leaves its star filter out, so that
 * "all" really asks without one.
 */
const mostStars = 5;
/**
 * Stands in while the counts have no value, for example after they failed to load. It equals the
 * fallback SurveyCounts uses for a threshold of 0.
 */
const usualThreshold = 4;

/**
 * Pulling down renews the three snapshots together and waits for all of them, while each retry
 * button renews only its own. The trend is left out below two days, as a single point draws no
 * line.
 */
export function SurveyScreen() {
  const t = useTexts();
  const [counts, renewCounts] = useAtom(surveyCountsProvider);
  const [policy, renewPolicy] = useAtom(surveyPolicyProvider);
  const [isUnhappyOnly, setUnhappyOnly] = useState(true);
  // Comes from the counts, not from the policy snapshot, so the filter agrees with the bar colours
  // in SummaryCard, which use the same number.
  const threshold = counts.value?.astaneMosbat ?? usualThreshold;
  // The threshold itself already counts as happy, hence the minus one: 4 asks for at most 3 stars.
  const most = isUnhappyOnly ? threshold - 1 : mostStars;
  // Takes only the setter, which does not subscribe this screen to the list. It has to use the
  // same `most` as Answers, or pulling down would renew a list that is not on display.
  const renewAnswers = useSetAtom(surveyAnswersProvider(most));
  const title = t('نظرسنجی رضایت', 'Satisfaction survey', 'استبيان الرضا');
  return (
    <StaffPage>
      <PullToRefresh onRefresh={() => Promise.all([renewCounts('now'), renewPolicy('now'), renewAnswers('now')])}>
        <div className="flex flex-col gap-14 pt-4">
          <AnswerView notOfferedText={title} onRetry={() => void renewCounts('now')} snapshot={counts}>
            {(value) => (
              <>
                <SummaryCard counts={value} />
                {value.ravand.length > 1 && <TrendCard days={value.ravand} />}
              </>
            )}
          </AnswerView>
          <AnswerView notOfferedText={title} onRetry={() => void renewPolicy('now')} snapshot={policy}>
            {(value) => <PolicyCard policy={value} />}
          </AnswerView>
          <section>
            <SectionHeading
              title={t('پاسخ‌ها', 'Answers', 'الإجابات')}
              trailing={
                <SegmentedFilter
                  label={t('پاسخ‌ها', 'Answers', 'الإجابات')}
                  onChanged={(key) => setUnhappyOnly(key === 'negative')}
                  segments={[
                    { key: 'negative', label: t('ناراضی‌ها', 'Unhappy', 'غير الراضين') },
                    { key: 'all', label: t(...words.all) },
                  ]}
                  selectedKey={isUnhappyOnly ? 'negative' : 'all'}
                />
              }
            />
            {/* Which ones are unhappy follows from what is read above. */}
            {(counts.value || counts.error) && <Answers most={most} />}
          </section>
        </div>
      </PullToRefresh>
    </StaffPage>
  );
}

/**
 * A component of its own so that its subscription begins only once it is rendered, after the
 * counts have arrived or failed. Read earlier, a server threshold of 3 would cost two requests:
 * one for at most 3 stars from the usual threshold, then one for at most 2.
 */
function Answers({ most }: { most: number }) {
  const t = useTexts();
  const answers = useAtomValue(surveyAnswersProvider(most));
  const renew = useSetAtom(surveyAnswersProvider(most));
  return (
    <AnswerView
      notOfferedText={t('پاسخ‌ها', 'Answers', 'الإجابات')}
      onRetry={() => void renew('now')}
      snapshot={answers}
    >
      {(list) =>
        list.length === 0 ? (
          <EmptyStateView icon="star_border" title={t('هنوز پاسخی ثبت نشده', 'No answers yet', 'لا إجابات بعد')} />
        ) : (
          <div className="flex flex-col gap-8">
            {list.map((answer) => (
              <AnswerCard answer={answer} key={answer.id} />
            ))}
          </div>
        )
      }
    </AnswerView>
  );
}
