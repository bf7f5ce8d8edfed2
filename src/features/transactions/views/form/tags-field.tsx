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

const withTag = (tags: readonly string[], text: string) =>
  !text.trim() || tags.includes(text.trim()) ? tags : [...tags, text.trim()];

/** What is typed counts at once: whoever saves without a tap on "+" keeps it, too. */
export function TagsField({ value, onChanged }: TagsFieldProps) {
  const t = useTexts();
  const [added, setAdded] = useState(value);
  const [text, setText] = useState('');
  const change = (tags: readonly string[], typed: string) => {
    setAdded(tags);
    setText(typed);
    onChanged(withTag(tags, typed));
  };
  const add = () => change(withTag(added, text), '');
  return (
    <div className="flex flex-col gap-8">
      <h3 className="text-caption text-text-muted">{t('برچسب‌ها', 'Tags', 'الوسوم')}</h3>
      {added.length > 0 && (
        <ul className="flex flex-wrap gap-6">
          {added.map((tag) => (
            <li className="flex items-center rounded-full bg-tag-fill ps-12 text-caption" key={tag}>
              {tag}
              <Button
                aria-label={t(`حذف ${tag}`, `Remove ${tag}`, `حذف ${tag}`)}
                className="grid size-32 place-items-center rounded-full text-icon-muted"
                onPress={() =>
                  change(
                    added.filter((other) => other !== tag),
                    text,
                  )
                }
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
            onChanged={(typed) => change(added, typed)}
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
