// One page for all that the article writer works with. Each part has a right of its own.
import { useAtomValue } from 'jotai';
import { Activity, type ComponentType, useRef, useState } from 'react';
import { StaffPage } from '#admin/common/index.ts';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { BelowHeader } from '#core/ui/pages/page-top-bar.tsx';
import { GenerateTab } from './generate/generate-tab.tsx';
import { KeywordsTab } from './keywords-tab.tsx';
import { LinksTab } from './links-tab.tsx';
import { SettingsTab } from './settings/settings-tab.tsx';
import { SkillsTab } from './skills-tab.tsx';

interface Tab {
  readonly key: string;
  readonly icon: IconName;
  readonly label: TextTriple;
  readonly right: string;
  readonly View: ComponentType;
}

const tabs: readonly Tab[] = [
  {
    key: 'generate',
    icon: 'auto_awesome',
    label: ['نوشتن', 'Generate', 'الإنشاء'],
    right: 'article_ai_generate',
    View: GenerateTab,
  },
  {
    key: 'keywords',
    icon: 'key',
    label: ['کلمه‌های کلیدی', 'Keywords', 'الكلمات المفتاحية'],
    right: 'article_ai_keyword',
    View: KeywordsTab,
  },
  {
    key: 'skills',
    icon: 'psychology',
    label: ['مهارت‌ها', 'Skills', 'المهارات'],
    right: 'article_ai_skill',
    View: SkillsTab,
  },
  {
    key: 'links',
    icon: 'link',
    label: ['لینک‌های سایت', 'Site Links', 'روابط الموقع'],
    right: 'article_ai_link',
    View: LinksTab,
  },
  {
    key: 'settings',
    icon: 'tune',
    label: ['تنظیمات مدل', 'Model Settings', 'إعدادات النموذج'],
    right: 'article_ai_setting',
    View: SettingsTab,
  },
];

export function WriterScreen() {
  const t = useTexts();
  const { allows } = useAtomValue(permissionSetProvider);
  const open = tabs.filter(({ right }) => allows(right));
  const [chosen, setChosen] = useState(open[0]?.key);
  const [visited, setVisited] = useState<ReadonlySet<string>>(new Set());
  const present = open.find(({ key }) => key === chosen) ?? open[0];
  const top = useRef<HTMLDivElement>(null);
  const choose = (key: string) => {
    top.current?.closest('main')?.scrollTo(0, 0);
    setVisited(new Set([...visited, present!.key, key]));
    setChosen(key);
  };
  return (
    <StaffPage>
      <div ref={top} />
      {open.length > 1 && (
        <BelowHeader>
          <SegmentedFilter
            expand={false}
            label={t('بخش مقاله‌نویس', 'Part of the article writer', 'قسم كاتب المقالات')}
            onChanged={choose}
            segments={open.map(({ key, icon, label }) => ({ key, icon, label: t(...label) }))}
            selectedKey={present!.key}
          />
        </BelowHeader>
      )}
      {!present && (
        <EmptyStateView
          icon="auto_stories"
          message={t(
            'برای هیچ بخشی از مقاله‌نویس دسترسی نداری.',
            'You have no access to any part of the article writer.',
            'ليس لديك وصول إلى أي قسم من كاتب المقالات.',
          )}
          title={t('چیزی برای تو نیست', 'Nothing here for you', 'لا شيء هنا لك')}
        />
      )}
      {/* A glance at another part loses nothing that was typed. */}
      {open.map(({ key, View }) =>
        key === present?.key || visited.has(key) ? (
          <Activity key={key} mode={key === present?.key ? 'visible' : 'hidden'}>
            <div className="pt-12">
              <View />
            </div>
          </Activity>
        ) : null,
      )}
    </StaffPage>
  );
}
