// One page for all that the office does for the assistant.
import { Activity, type ComponentType, useRef, useState } from 'react';
import { StaffPage } from '#admin/common/index.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { BelowHeader } from '#core/ui/pages/page-top-bar.tsx';
import { FeedbackTab } from './feedback/feedback-tab.tsx';
import { GapsTab } from './gaps-tab.tsx';
import { IntentsTab } from './intents/intents-tab.tsx';
import { KnowledgeTab } from './knowledge/knowledge-tab.tsx';
import { LearningTab } from './learning/learning-tab.tsx';
import { MapTab } from './map-tab.tsx';
import { ModelsTab } from './models-tab.tsx';
import { OverviewTab } from './overview/overview-tab.tsx';
import { PromptTab } from './prompt/prompt-tab.tsx';

interface Tab {
  readonly key: string;
  readonly icon: IconName;
  readonly label: TextTriple;
  readonly View: ComponentType;
}

const tabs: readonly Tab[] = [
  { key: 'overview', icon: 'dashboard', label: ['نمای کلی', 'Overview', 'نظرة عامة'], View: OverviewTab },
  { key: 'knowledge', icon: 'school', label: ['دانش', 'Knowledge', 'المعرفة'], View: KnowledgeTab },
  { key: 'gaps', icon: 'help_outline', label: ['بی‌جواب‌ها', 'Gaps', 'الفجوات'], View: GapsTab },
  { key: 'feedback', icon: 'thumbs_up_down', label: ['بازخوردها', 'Feedback', 'الملاحظات'], View: FeedbackTab },
  { key: 'prompt', icon: 'terminal', label: ['دستور', 'Prompt', 'الأمر'], View: PromptTab },
  { key: 'map', icon: 'map', label: ['نقشه', 'Map', 'الخريطة'], View: MapTab },
  { key: 'models', icon: 'memory', label: ['مدل‌ها', 'Models', 'النماذج'], View: ModelsTab },
  { key: 'intents', icon: 'alt_route', label: ['نیت‌ها', 'Intents', 'النيّات'], View: IntentsTab },
  { key: 'learning', icon: 'auto_awesome', label: ['یادگیری', 'Learning', 'التعلّم'], View: LearningTab },
];

export function ConsoleScreen() {
  const t = useTexts();
  const [chosen, setChosen] = useState('overview');
  const [visited, setVisited] = useState<ReadonlySet<string>>(new Set(['overview']));
  const top = useRef<HTMLDivElement>(null);
  const choose = (key: string) => {
    top.current?.closest('main')?.scrollTo(0, 0);
    setVisited(new Set([...visited, key]));
    setChosen(key);
  };
  return (
    <StaffPage>
      <div ref={top} />
      <BelowHeader>
        <SegmentedFilter
          expand={false}
          label={t('بخش دستیار', 'Part of the assistant', 'قسم المساعد')}
          onChanged={choose}
          segments={tabs.map(({ key, icon, label }) => ({ key, icon, label: t(...label) }))}
          selectedKey={chosen}
        />
      </BelowHeader>
      {/* A glance at another part loses nothing that was typed. */}
      {tabs.map(({ key, View }) =>
        visited.has(key) ? (
          <Activity key={key} mode={key === chosen ? 'visible' : 'hidden'}>
            <div className="pt-12">
              <View />
            </div>
          </Activity>
        ) : null,
      )}
    </StaffPage>
  );
}
