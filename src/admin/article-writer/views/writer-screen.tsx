// One page for all that the article writer works with. Each part has a right of its own.
import { type Part, PartsPage } from '#admin/common/index.ts';
import { useTexts } from '#core/state/language.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { GenerateTab } from './generate/generate-tab.tsx';
import { KeywordsTab } from './keywords-tab.tsx';
import { LinksTab } from './links-tab.tsx';
import { SettingsTab } from './settings/settings-tab.tsx';
import { SkillsTab } from './skills-tab.tsx';

/**
 * Lists the parts of the article writer and shows them on one page. Each entry ties a key, an icon
 * and a label to the right it needs and to the component that draws it. WriterScreen hands the
 * whole list to PartsPage, without checking rights itself, so a new part needs only an entry here.
 * Labels are in the order Persian, English, Arabic, and View holds the component itself, not a
 * rendered element.
 */
const parts: readonly Part[] = [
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

/**
 * The page label goes in as a triple, but the panel for somebody without access to any part is
 * built here, so its words must already be chosen by t.
 */
export function WriterScreen() {
  const t = useTexts();
  return (
    <PartsPage
      label={['بخش مقاله‌نویس', 'Part of the article writer', 'قسم كاتب المقالات']}
      nothing={
        <EmptyStateView
          icon="auto_stories"
          message={t(
            'برای هیچ بخشی از مقاله‌نویس دسترسی نداری.',
            'You have no access to any part of the article writer.',
            'ليس لديك وصول إلى أي قسم من كاتب المقالات.',
          )}
          title={t('چیزی برای تو نیست', 'Nothing here for you', 'لا شيء هنا لك')}
        />
      }
      parts={parts}
    />
  );
}
