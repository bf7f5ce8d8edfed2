// The table of contents: every topic that the person may read, found by the words that people use.
import { useState } from 'react';
import type { GuideTopicId } from '#core/model/guide/topic.ts';
import { guideTopics, searchGuide } from '#core/model/guide/topics.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { lookOfTopic } from './looks.ts';
import { Needs } from './needs.tsx';
import { useGuideTopics } from './use-topics.ts';

/**
 * Typing in the header's search field sets `query`, and each render searches the readable topics
 * anew with the words of the current language. The hits become rows that open their topic; without
 * hits an empty state takes their place. The query is kept only in this component, so it is gone
 * once the screen unmounts.
 */
export function GuideScreen() {
  const t = useTexts();
  const [query, setQuery] = useState('');
  const visible = useGuideTopics();
  // The search is given the visible topics rather than the whole guide, which keeps it in step
  // with what the person may read.
  const found = searchGuide(visible, query, t);
  // A row's number is its place among the visible topics, not among the hits: if the fifth topic
  // is the only hit, it still says 5, the same number as on its own screen. The introduction
  // disappears once the query holds more than spaces.
  return (
    <AppPinnedHeaderPage
      isShort
      onSearchChanged={setQuery}
      searchHint={t('جست‌وجو در راهنما…', 'Search the guide…', 'ابحث في الدليل…')}
      title={t('راهنمای وارنو', 'Varnu Guide', 'دليل وارنو')}
    >
      {!query.trim() && (
        <p className="pb-14 text-body text-text-muted">
          {t('آموزش گام‌به‌گام همه‌ی امکانات', 'Step-by-step guide to every feature', 'تعلّم خطوة بخطوة لكل الميزات')}
        </p>
      )}
      <ul className="flex flex-col gap-10">
        {found.map((id) => (
          <li key={id}>
            <TopicRow id={id} number={visible.indexOf(id) + 1} />
          </li>
        ))}
      </ul>
      {found.length === 0 && (
        <EmptyStateView
          icon="search_off"
          message={t('واژه‌ی دیگری را امتحان کن', 'Try a different word', 'جرّب كلمة أخرى')}
          title={t('چیزی پیدا نشد', 'Nothing found', 'لم يُعثر على شيء')}
        />
      )}
    </AppPinnedHeaderPage>
  );
}

/**
 * The title is also given to the card as its label, while the number, summary and needs appear
 * only in its content. `needs` may be missing from a topic, which `Needs` copes with.
 */
function TopicRow({ id, number }: { id: GuideTopicId; number: number }) {
  const t = useTexts();
  const { title, summary, needs } = guideTopics[id];
  return (
    <AppCard label={t(...title)} onPress={() => void pushRoute(`/app/guide/${id}`)} padding="px-14 py-12">
      <div className="capped-growth flex items-center gap-12">
        <IconTile {...lookOfTopic(id)} />
        <div className="whole-words">
          <p className="text-title-medium">
            {t(`${number}. `, `${number}. `, `${number}. `)}
            {t(...title)}
          </p>
          <p className="mt-2 text-caption text-text-muted">{t(...summary)}</p>
          <Needs needs={needs} />
        </div>
        <Icon className="shrink-0 text-text-faint" name="chevron_right" size={20} />
      </div>
    </AppCard>
  );
}
