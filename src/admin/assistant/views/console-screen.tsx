// One page for all that the office does for the assistant.
import { type Part, PartsPage } from '#admin/common/index.ts';
import { FeedbackTab } from './feedback/feedback-tab.tsx';
import { GapsTab } from './gaps-tab.tsx';
import { IntentsTab } from './intents/intents-tab.tsx';
import { KnowledgeTab } from './knowledge/knowledge-tab.tsx';
import { LearningTab } from './learning/learning-tab.tsx';
import { MapTab } from './map-tab.tsx';
import { ModelsTab } from './models-tab.tsx';
import { OverviewTab } from './overview/overview-tab.tsx';
import { PromptTab } from './prompt/prompt-tab.tsx';

/**
 * Each View is handed over as a component and not as an element, so building this list mounts no
 * tab. Every key differs from the others, and a label holds Persian, English and Arabic in that
 * order. A new tab needs its import and one entry here.
 */
const parts: readonly Part[] = [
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

/**
 * The parts are built once, outside the component, so each render passes the same array and the
 * same View components. Components created during a render would count as new types to React and
 * lose their state.
 */
export const ConsoleScreen = () => (
  <PartsPage label={['بخش دستیار', 'Part of the assistant', 'قسم المساعد']} parts={parts} />
);
