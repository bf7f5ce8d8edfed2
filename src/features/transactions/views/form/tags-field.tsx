// Free tags of a transaction.
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';

export interface TagsFieldProps {
  value: readonly string[];
  onChanged: (tags: readonly string[]) => void;
}

export function TagsField({ value, onChanged }: TagsFieldProps) {
  const t = useTexts();
  const [text, setText] = useState('');
  const add = () => {
    const tag = text.trim();
    if (!tag || value.includes(tag)) return;
    onChanged([...value, tag]);
    setText('');
  };
  return (
    <div className="flex flex-col gap-8">
      <h3 className="text-caption text-text-muted">{t('برچسب‌ها', 'Tags', 'الوسوم')}</h3>
      {value.length > 0 && (
        <ul className="flex flex-wrap gap-6">
          {value.map((tag) => (
            <li className="flex items-center rounded-full bg-tag-fill ps-12 text-caption" key={tag}>
              {tag}
              <Button
                aria-label={t(`حذف ${tag}`, `Remove ${tag}`, `حذف ${tag}`)}
                className="grid size-32 place-items-center rounded-full text-icon-muted"
                onPress={() => onChanged(value.filter((other) => other !== tag))}
              >
                <Icon name="close" size={14} />
              </Button>
            </li>
          ))}
        </ul>
      )}
      <div className="flex items-center gap-8">
        <div className="min-w-0 grow">
          <AppTextField
            dense
            hint={t('برچسب تازه…', 'New tag…', 'وسم جديد…')}
            onChanged={setText}
            onSubmitted={add}
            value={text}
          />
        </div>
        <AppButton
          icon="add"
          iconOnly
          label={t('افزودن برچسب', 'Add tag', 'إضافة وسم')}
          onPress={add}
          variant="light"
        />
      </div>
    </div>
  );
}
