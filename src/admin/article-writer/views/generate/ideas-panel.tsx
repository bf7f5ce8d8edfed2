// Topics that would be worth an article, found among the keywords.
import { useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import { useLongRequest, Waiting } from '#admin/editor/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import type { TopicIdea } from '#core/model/records/article-writing.ts';
import { words } from '#core/model/words.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { deleteWithUndo, pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { scoreTone } from '../../logic/names.ts';
import { clustersProvider, dismissIdea, findIdeas, ideasProvider } from '../../store/research.ts';
import { ScoreExplainer } from '../score-explainer.tsx';

/**
 * Which idea is in the form is known by the parent alone. The panel reports a press through onUse
 * and gets the marking back as appliedId, so emptying the form there unmarks the card here.
 */
interface IdeasPanelProps {
  appliedId: string | undefined;
  onUse: (idea: TopicIdea) => void;
}

export function IdeasPanel({ appliedId, onUse }: IdeasPanelProps) {
  const t = useTexts();
  const ideas = useAtomValue(ideasProvider);
  // The same atom read and written: reading gives the snapshot, and writing 'now' asks for a fresh
  // load. The retry and the dismissal both use it.
  const renew = useSetAtom(ideasProvider);
  // Ids whose dismissal can still be undone. The server hasn't been told of them yet, so the
  // snapshot still holds them and they have to be hidden when drawing.
  const dismissed = useAtomValue(pendingDeletionIdsProvider);
  const clusters = useAtomValue(clustersProvider);
  // The empty text stands for all clusters, as the first choice in the field has that value. It
  // becomes undefined before it reaches findIdeas.
  const [cluster, setCluster] = useState('');
  // One hook holds the whole search. While since is undefined nothing runs and the button is
  // shown; otherwise the waiting view with its cancel takes its place, so a second search can't be
  // started beside the first. The value is a count: undefined before a search has answered, and 0
  // when it found nothing, which is why the notice below tests for 0 and not for a falsy value.
  const { since, value: found, error, run, cancel } = useLongRequest<number>();
  // The request is put into commit and not sent on the press, so an undo needs no second request
  // to take the dismissal back.
  const dismiss = (id: string) =>
    deleteWithUndo({
      ids: [id],
      message: t('پیشنهاد کنار گذاشته شد', 'Suggestion dismissed', 'استُبعد الاقتراح'),
      // The dismissal has to be through before the reload begins, or the answer could still list
      // the idea as new. The reload is needed here because dismissIdea notes no change, and commit
      // isn't finished until it has ended.
      async commit() {
        await dismissIdea(id);
        await renew('now');
      },
    });
  // The cluster field is left out when no keyword has a cluster, as it would offer nothing but
  // all. A search gives this view just its count or its error; the new ideas reach the cards
  // through the snapshot.
  return (
    <CollapsibleSection
      icon="lightbulb"
      initiallyExpanded
      title={t('پیشنهاد موضوع', 'Topic suggestions', 'اقتراحات المواضيع')}
    >
      <div className="flex flex-col gap-12">
        <ScoreExplainer />
        {clusters.length > 0 && (
          <SelectField
            label={t('موضوع', 'Cluster', 'المجال')}
            onChanged={setCluster}
            options={[{ value: '', label: t(...words.all) }, ...clusters]}
            value={cluster}
          />
        )}
        {since === undefined ? (
          <AppButton
            icon="lightbulb"
            label={t('پیشنهاد موضوع بده', 'Suggest topics', 'اقترح مواضيع')}
            onPress={() => void run((options) => findIdeas(cluster || undefined, options))}
            variant="outline"
          />
        ) : (
          <Waiting
            label={t('در حال بررسی کلمه‌ها…', 'Checking keywords…', 'جارٍ فحص الكلمات…')}
            onCancel={cancel}
            since={since}
          />
        )}
        {error && <p className="text-caption text-danger">{errorMessageOf(t, error)}</p>}
        {found === 0 && (
          <p className="text-caption text-text-muted">
            {t(
              'کلمه‌ی تازه‌ای بدون مقاله نمانده؛ کلمه‌ی تازه اضافه کن.',
              'No keyword without an article is left; add new ones.',
              'لم تبقَ كلمة بلا مقالة؛ أضف كلمات جديدة.',
            )}
          </p>
        )}
        <AnswerView
          notOfferedText={t('پیشنهادی نیست', 'No suggestions', 'لا اقتراحات')}
          onRetry={() => void renew('now')}
          snapshot={ideas}
        >
          {(all) => {
            // Filtered at drawing and not taken out of the snapshot, so an idea reappears as soon
            // as its id leaves the pending ones. With two ideas and both dismissed, the list
            // counts as empty although the snapshot still has two.
            const open = all.filter(({ id }) => !dismissed.has(id));
            return open.length === 0 ? (
              <p className="text-caption text-text-muted">
                {t('هنوز پیشنهادی نیست', 'No suggestions yet', 'لا اقتراحات بعد')}
              </p>
            ) : (
              <div className="grid gap-10 min-[720px]:grid-cols-2">
                {open.map((idea) => (
                  <IdeaCard
                    idea={idea}
                    isApplied={idea.id === appliedId}
                    key={idea.id}
                    onDismiss={() => dismiss(idea.id)}
                    onUse={() => onUse(idea)}
                  />
                ))}
              </div>
            );
          }}
        </AnswerView>
      </div>
    </CollapsibleSection>
  );
}

/**
 * The card keeps no state. The marking comes from above, and both presses go back there with the
 * idea already bound.
 */
interface IdeaCardProps {
  idea: TopicIdea;
  isApplied: boolean;
  onUse: () => void;
  onDismiss: () => void;
}

function IdeaCard({ idea, isApplied, onUse, onDismiss }: IdeaCardProps) {
  // The keyword gets a chip when it differs from the title, as it would otherwise stand there
  // twice. A conflicting article is a warning and no bar: the idea can still be used. The button
  // also stays active on the applied idea, and pressing it fills the form anew, over any edits
  // made there.
  const { title, primaryKeyword, seoScore, geoScore, reason, conflictSlug } = idea;
  const t = useTexts();
  return (
    <AppCard padding="flex flex-col gap-8 p-12" raised={false} selected={isApplied}>
      <h3 className="text-body-large font-bold" dir="auto">
        {title}
      </h3>
      <div className="flex flex-wrap gap-6">
        {primaryKeyword !== title && <StatusChip label={primaryKeyword} />}
        <StatusChip label={t(`سئو ${seoScore}`, `SEO ${seoScore}`, `SEO ${seoScore}`)} variant={scoreTone(seoScore)} />
        <StatusChip label={t(`ژئو ${geoScore}`, `GEO ${geoScore}`, `GEO ${geoScore}`)} variant={scoreTone(geoScore)} />
      </div>
      {reason && (
        <p className="text-caption text-text-secondary" dir="auto">
          {reason}
        </p>
      )}
      {conflictSlug && (
        <p className="flex gap-6 text-caption text-warning">
          <Icon className="shrink-0" name="warning_amber" size={16} />
          {t(
            `ممکن است با مقاله‌ی «${conflictSlug}» تداخل داشته باشد`,
            `May overlap with the article “${conflictSlug}”`,
            `قد يتداخل مع مقالة «${conflictSlug}»`,
          )}
        </p>
      )}
      <div className="flex flex-wrap gap-8">
        <AppButton
          icon={isApplied ? 'check_circle' : 'edit_note'}
          label={isApplied ? t('در فرم است', 'In the form', 'في النموذج') : t('استفاده', 'Use', 'استخدام')}
          onPress={onUse}
          size="sm"
          variant={isApplied ? 'tertiary' : 'primary'}
        />
        <AppButton
          icon="close"
          label={t('کنار بگذار', 'Dismiss', 'استبعاد')}
          onPress={onDismiss}
          size="sm"
          variant="ghost"
        />
      </div>
    </AppCard>
  );
}
