// What in the household's records could be put right, each with the way to do it.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { suggestedFixesProvider } from '../fixes.ts';

/** Nothing while there is nothing to do. */
export function SuggestedFixesCard() {
  const t = useTexts();
  const language = useLanguage();
  // Each entry pairs a fix with its count. The card follows the provider, so a row goes away as
  // soon as its entry is no longer in there.
  const found = useAtomValue(suggestedFixesProvider);
  // This return has to stay below the hooks, as React needs them called in the same order on every
  // render. The heading goes together with the list, so no empty section is left.
  if (found.length === 0) return null;
  // The key of a fix serves both as React key and in the element id, so it must be unique. What
  // open returns is dropped, so the press doesn't wait for it.
  return (
    <section>
      <SectionHeading title={t('کارهای پیشنهادی', 'Suggested fixes', 'إصلاحات مقترحة')} />
      <GroupedListCard raised>
        {found.map(({ fix: { key, icon, title, open }, count }) => (
          <Button
            className="capped-growth flex w-full flex-wrap items-center justify-end gap-x-12 gap-y-4 px-16 py-14 text-start -outline-offset-3 data-pressed:bg-surface-muted"
            id={`suggestion-fix-${key}`}
            key={key}
            onPress={() => void open()}
          >
            <Icon className="text-icon-muted" name={icon} />
            <span className="whole-words text-body">{t(...title)}</span>
            <StatusChip label={localizedDigits(String(count), language)} variant="warning" />
            <Icon className="text-icon-muted" name="chevron_right" size={18} />
          </Button>
        ))}
      </GroupedListCard>
    </section>
  );
}
