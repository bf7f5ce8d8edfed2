// In which glass the phone draws the widgets.
import { useAtom } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { styleProvider } from '../../store/settings.ts';

/**
 * Binds a filter of three glasses directly to the shared style atom, so a tap is the whole change
 * and there is no step to save it. The keys are the stored values themselves. One title serves
 * both as the heading and as the filter's label.
 */
export function Appearance() {
  const t = useTexts();
  const [style, setStyle] = useAtom(styleProvider);
  const title = t('ظاهر', 'Appearance', 'المظهر');
  return (
    <section>
      <SectionHeading title={title} />
      <SegmentedFilter
        label={title}
        onChanged={setStyle}
        segments={[
          { key: 'auto', label: t('خودکار', 'Auto', 'تلقائي'), icon: 'autorenew' },
          { key: 'light', label: t('شیشه‌ی روشن', 'Light glass', 'زجاج فاتح'), icon: 'light_mode' },
          { key: 'dark', label: t('شیشه‌ی تیره', 'Dark glass', 'زجاج داكن'), icon: 'dark_mode' },
        ]}
        selectedKey={style}
      />
    </section>
  );
}
