// An object that is typed as JSON. What is being typed stays as it is, also while it is none.
import { useTexts } from '#core/state/language.ts';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';

interface JsonFieldProps {
  title: string;
  value: string;
  isWrong: boolean;
  onChanged: (text: string) => void;
}

export function JsonField({ title, value, isWrong, onChanged }: JsonFieldProps) {
  const t = useTexts();
  return (
    <CollapsibleSection
      icon="tune"
      initiallyExpanded={value !== ''}
      subtitle={t('اختیاری', 'Optional', 'اختياري')}
      title={title}
    >
      <AppTextField
        errorText={isWrong ? t('JSON معتبر نیست.', 'Not valid JSON.', 'JSON غير صالح.') : undefined}
        label="JSON"
        maxLines={5}
        minLines={2}
        onChanged={onChanged}
        textDirection="ltr"
        value={value}
      />
    </CollapsibleSection>
  );
}
