// The colours among which a person chooses the one of an account's card.
import { ToggleButton } from 'react-aria-components/ToggleButton';
import { ToggleButtonGroup } from 'react-aria-components/ToggleButtonGroup';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { tick } from '#core/ui/theme/motion.ts';

/**
 * Each row holds the colour and then its Persian, English and Arabic names. The hex text is also
 * the key and the value passed to `onChanged`, compared letter by letter: `#3949ab` would not
 * select `#3949AB`, and changing an entry leaves values chosen earlier without a swatch.
 */
const colors = [
  ['#3949AB', 'نیلی', 'Indigo', 'نيلي'],
  ['#00897B', 'سبزآبی', 'Teal', 'أخضر مزرق'],
  ['#8E24AA', 'بنفش', 'Purple', 'بنفسجي'],
  ['#D84315', 'نارنجی', 'Orange', 'برتقالي'],
  ['#D81B60', 'سرخابی', 'Pink', 'وردي'],
  ['#1E88E5', 'آبی', 'Blue', 'أزرق'],
  ['#43A047', 'سبز', 'Green', 'أخضر'],
  ['#6D4C41', 'قهوه‌ای', 'Brown', 'بني'],
  ['#37474F', 'دودی', 'Slate', 'رمادي داكن'],
  ['#E53935', 'قرمز', 'Red', 'أحمر'],
] as const;

export interface ColorSwatchesProps {
  /** Empty for the colour of the bank. */
  value: string;
  /**
   * Gets an empty string when the swatch of the bank is chosen, not the bank's colour itself.
   */
  onChanged: (color: string) => void;
  bankColor: string;
}

export function ColorSwatches({ value, onChanged, bankColor }: ColorSwatchesProps) {
  const t = useTexts();
  // The bank's swatch comes first under the empty key, so an empty `value` selects it, and it
  // follows `bankColor` when the bank changes.
  const swatches = [
    { key: '', color: bankColor, name: t('رنگ بانک', 'The bank’s colour', 'لون البنك') },
    ...colors.map(([color, persian, english, arabic]) => ({ key: color, color, name: t(persian, english, arabic) })),
  ];
  return (
    <div className="flex flex-col gap-10">
      <PartHeading>{t('رنگ کارت', 'Card colour', 'لون البطاقة')}</PartHeading>
      <ToggleButtonGroup
        aria-label={t('رنگ کارت', 'Card colour', 'لون البطاقة')}
        className="flex flex-wrap gap-10"
        disallowEmptySelection
        onSelectionChange={([key]) => {
          // `disallowEmptySelection` ensures that there is a first key here; without it, pressing
          // the chosen swatch again would pass on the text "undefined".
          tick();
          onChanged(String(key));
        }}
        selectedKeys={[value]}
        selectionMode="single"
      >
        {swatches.map(({ key, color, name }) => (
          <ToggleButton
            aria-label={name}
            className={`grid size-36 place-items-center rounded-full border-[2.5px] bg-clip-padding text-white ${key === value ? 'border-primary' : 'border-transparent'}`}
            id={key}
            key={key}
            style={{ backgroundColor: color }}
          >
            {key === value && <Icon name="check" size={18} />}
          </ToggleButton>
        ))}
      </ToggleButtonGroup>
    </div>
  );
}
