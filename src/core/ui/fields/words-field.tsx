// A list of short words, such as tags or keywords. What is typed counts at once, so that whoever saves without another tap
// keeps it; a comma or the Enter key begins the next word.
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { equal } from '#core/model/equal.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { Icon } from '../icons/icon.tsx';
import { AppTextField, type AppTextFieldProps } from './app-text-field.tsx';
import { type TypedWords, typeWords, wordsIn } from './typed-words.ts';

export interface WordsFieldProps
  extends Pick<AppTextFieldProps, 'label' | 'hint' | 'helperText' | 'errorText' | 'dense'> {
  value: readonly string[];
  onChanged: (words: readonly string[]) => void;
  /** "Add" without it. */
  addLabel?: string;
}

export function WordsField({ value, onChanged, addLabel, ...field }: WordsFieldProps) {
  const t = useTexts();
  const [own, setOwn] = useState<TypedWords>({ finished: value, typed: '' });
  const present = equal(wordsIn(own), value) ? own : { finished: value, typed: '' };
  const { finished, typed } = present;
  const change = (next: TypedWords) => {
    setOwn(next);
    onChanged(wordsIn(next));
  };
  return (
    <div className="flex flex-col gap-8">
      {finished.length > 0 && (
        <ul className="flex flex-wrap gap-6">
          {finished.map((word) => (
            <li className="flex max-w-full items-center rounded-full bg-tag-fill ps-12 text-caption" key={word}>
              <bdi className="min-w-0 wrap-anywhere">{word}</bdi>
              <Button
                aria-label={t(`حذف ${word}`, `Remove ${word}`, `حذف ${word}`)}
                className="grid size-32 shrink-0 place-items-center rounded-full text-icon-muted"
                onPress={() => change({ finished: finished.filter((other) => other !== word), typed })}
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
            {...field}
            // One line would swallow the line breaks of a list that is pasted.
            maxLines={2}
            onChanged={(text) => change(typeWords(finished, text))}
            value={typed}
          />
        </div>
        <AppButton
          icon="add"
          iconOnly
          label={addLabel ?? t(...words.add)}
          onPress={() => change({ finished: wordsIn(present), typed: '' })}
          variant="light"
        />
      </div>
    </div>
  );
}
