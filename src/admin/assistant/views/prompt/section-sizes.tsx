/*
 * Draws one chip for each section of a prompt, with its title and the length that already comes
 * with it, so nothing is measured here.
 */
import { useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import type { Section } from '../../store/prompt.ts';

/** How long each part of the prompt is. */
export function SectionSizes({ sections }: { sections: readonly Section[] }) {
  const t = useTexts();
  // An empty list draws nothing, since the heading would otherwise stand alone. The check comes
  // after the hook, which must run on every render.
  if (sections.length === 0) return null;
  return (
    <section className="flex flex-col gap-8">
      <PartHeading>{t('اندازه‌ی بخش‌های دستور', 'Prompt section sizes', 'حجم أقسام الأمر')}</PartHeading>
      <div className="flex flex-wrap gap-6">
        {sections.map(({ key, title, runes }) => (
          <StatusChip key={key} label={`${title}: ${t(`${runes} نویسه`, `${runes} characters`, `${runes} حرفًا`)}`} />
        ))}
      </div>
    </section>
  );
}
