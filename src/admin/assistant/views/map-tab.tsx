// What the assistant has to work with: its set-up, the parts of the app that it knows, and its tools.
import type { ReactNode } from 'react';
import { FigureTile, ReportView, TileGrid } from '#admin/common/index.ts';
import { formatNumber } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { StatusChip, type StatusChipProps } from '#core/ui/cards/status-chip.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { PartHeading, SectionHeading } from '#core/ui/pages/headings.tsx';
import { type Config, type FeatureOfApp, mapProvider, type ToolOfAssistant } from '../store/prompt.ts';
import { SectionSizes } from './prompt/section-sizes.tsx';

/**
 * One report supplies all four blocks, so they load and fail together. An empty list of features
 * or tools gets a notice under its heading, so the heading never stands alone. Features are keyed
 * by key and tools by name, and these must be unique within their lists for React to keep the open
 * and closed sections apart.
 */
export function MapTab() {
  const t = useTexts();
  return (
    <ReportView report={mapProvider} title={t('نقشه', 'Map', 'الخريطة')}>
      {({ config, sections, features, tools }) => (
        <div className="flex flex-col gap-20">
          <Setup config={config} />
          <SectionSizes sections={sections} />
          <section className="flex flex-col gap-10">
            <SectionHeading title={t('بخش‌های برنامه', 'App features', 'أقسام التطبيق')} />
            {features.length === 0 && (
              <EmptyNotice title={t('بخشی ثبت نشده.', 'No feature recorded.', 'لم يُسجَّل أي قسم.')} />
            )}
            {features.map((feature) => (
              <FeatureCard feature={feature} key={feature.key} />
            ))}
          </section>
          <section className="flex flex-col gap-10">
            <SectionHeading title={t('ابزارها', 'Tools', 'الأدوات')} />
            {tools.length === 0 && (
              <EmptyNotice title={t('ابزاری ثبت نشده.', 'No tool recorded.', 'لم تُسجَّل أي أداة.')} />
            )}
            {tools.map((tool) => (
              <ToolCard key={tool.name} tool={tool} />
            ))}
          </section>
        </div>
      )}
    </ReportView>
  );
}

/**
 * Shows the configuration without any way to change it. An empty model name becomes a dash, so the
 * tile keeps its place in the grid and doesn't look broken.
 */
function Setup({ config }: { config: Config }) {
  const t = useTexts();
  const language = useLanguage();
  const { model, embedModel, maxTurns, memoryEnabled, semanticMemory } = config;
  // Declared inside the component because it needs t, and shared by both memory tiles so that they
  // use the same words.
  const state = (isOn: boolean) => (isOn ? t('روشن', 'On', 'مفعّل') : t('خاموش', 'Off', 'معطّل'));
  return (
    <section>
      <SectionHeading title={t('پیکربندی زنده', 'Live configuration', 'الإعدادات الحية')} />
      <TileGrid>
        <FigureTile icon="memory" title={t('مدل', 'Model', 'النموذج')} value={model || '—'} />
        <FigureTile
          icon="hub"
          title={t('مدل برداری‌سازی', 'Embedding model', 'نموذج التضمين')}
          value={embedModel || '—'}
        />
        <FigureTile
          icon="forum"
          title={t('سقف نوبت‌های حافظه', 'Memory turn cap', 'سقف جولات الذاكرة')}
          value={formatNumber(maxTurns, { language })}
        />
        <FigureTile icon="psychology" title={t('حافظه', 'Memory', 'الذاكرة')} value={state(memoryEnabled)} />
        <FigureTile
          icon="school"
          title={t('حافظه‌ی معنایی', 'Semantic memory', 'الذاكرة الدلالية')}
          value={state(semanticMemory)}
        />
      </TileGrid>
    </section>
  );
}

/**
 * One variant holds for the whole row; a row can't mix tones.
 */
interface ChipsProps {
  labels: readonly string[];
  /**
   * Falls back to neutral when left out, as the aliases do; related tools and the write mark set
   * their own.
   */
  variant?: StatusChipProps['variant'];
}

/**
 * Each label is also its React key, so the labels of one row have to be distinct. FeatureCard
 * passes its aliases through a Set for this: 'pay', 'bill', 'pay' become two chips, in the order
 * of first appearance.
 */
const Chips = ({ labels, variant = 'neutral' }: ChipsProps) => (
  <div className="flex flex-wrap gap-6">
    {labels.map((label) => (
      <StatusChip key={label} label={label} variant={variant} />
    ))}
  </div>
);

/** Nothing where there is nothing to say. */
function Part({ title, of, children }: { title: string; of: readonly unknown[]; children: ReactNode }) {
  // The list is used for its length alone; what is drawn comes from children. Pass the same list
  // that the children show, or a heading may appear over nothing, or content may vanish with its
  // heading.
  if (of.length === 0) return null;
  return (
    <section className="flex flex-col gap-6">
      <PartHeading>{title}</PartHeading>
      {children}
    </section>
  );
}

/**
 * Route and summary are shown in any case, while the four lists hide themselves through Part when
 * empty. Steps and notes use their own text as the key, so a repeated text within one list would
 * give React two equal keys. The route sits in a left-to-right bdi, which keeps its slashes in
 * order inside Persian and Arabic text.
 */
function FeatureCard({ feature }: { feature: FeatureOfApp }) {
  const t = useTexts();
  const { title, route, summary, aliases, howTo, notes, tools } = feature;
  return (
    <CollapsibleSection icon="widgets" title={title}>
      <div className="flex flex-col gap-12 text-body">
        <p className="text-caption text-text-muted">
          {t('مسیر: ', 'Route: ', 'المسار: ')}
          <bdi dir="ltr">{route}</bdi>
        </p>
        <p>{summary}</p>
        <Part of={aliases} title={t('نام‌های دیگر', 'Other names', 'أسماء أخرى')}>
          <Chips labels={[...new Set(aliases)]} />
        </Part>
        <Part of={howTo} title={t('چگونه', 'How to', 'كيفية الاستخدام')}>
          <ol className="flex list-decimal flex-col gap-4 ps-20 text-text-secondary">
            {howTo.map((step) => (
              <li key={step}>{step}</li>
            ))}
          </ol>
        </Part>
        <Part of={notes} title={t('نکته‌ها', 'Notes', 'ملاحظات')}>
          <ul className="flex list-disc flex-col gap-4 ps-20 text-text-secondary">
            {notes.map((note) => (
              <li key={note}>{note}</li>
            ))}
          </ul>
        </Part>
        <Part of={tools} title={t('ابزارهای مرتبط', 'Related tools', 'الأدوات المرتبطة')}>
          <Chips labels={tools} variant="info" />
        </Part>
      </div>
    </CollapsibleSection>
  );
}

/**
 * The heading depends on whether the tool has a label. With name 'find_room' and label 'Find a
 * room', the label is the title and the name its subtitle. With an empty label, 'find_room'
 * becomes the title and the subtitle is left out, so the name isn't shown twice.
 */
function ToolCard({ tool }: { tool: ToolOfAssistant }) {
  const t = useTexts();
  // The description, the write mark and the parameters each appear only where there is something
  // to show. The parameters are joined into one left-to-right text, so their order and commas hold
  // in every language.
  const { name, label, description, params, write } = tool;
  return (
    <CollapsibleSection icon="build" subtitle={label ? name : undefined} title={label || name}>
      <div className="flex flex-col gap-8 text-body">
        {description && <p>{description}</p>}
        {write && <Chips labels={[t('می‌نویسد', 'Writes', 'يكتب')]} variant="warning" />}
        {params.length > 0 && (
          <p className="text-caption text-text-muted">
            {t('پارامترها: ', 'Parameters: ', 'المعاملات: ')}
            <bdi dir="ltr">{params.join(', ')}</bdi>
          </p>
        )}
      </div>
    </CollapsibleSection>
  );
}
