// Free tags of a transaction.
import { useTexts } from '#core/state/language.ts';
import { WordsField, type WordsFieldProps } from '#core/ui/fields/words-field.tsx';

/**
 * The caller holds the tags and passes just value and onChanged. The spread comes first, so the
 * label, hint and dense layout set after it win.
 */
export function TagsField(props: Pick<WordsFieldProps, 'value' | 'onChanged'>) {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-8">
      <h3 className="text-caption text-text-muted">{t('برچسب‌ها', 'Tags', 'الوسوم')}</h3>
      <WordsField
        {...props}
        addLabel={t('افزودن برچسب', 'Add tag', 'إضافة وسم')}
        dense
        hint={t('برچسب تازه…', 'New tag…', 'وسم جديد…')}
      />
    </div>
  );
}
