// Several models in the order in which they are asked.
import { useState } from 'react';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ReorderableList } from '#core/ui/lists/reorderable-list.tsx';
import { asWritten } from './as-written.ts';

interface ModelListProps {
  label: string;
  /**
   * Each name is also the id of its row, so it may stand here only once: removing filters by name
   * and would take out every equal entry together.
   */
  models: readonly string[];
  /**
   * Limits adding only. With 3 allowed and 3 present the input row disappears, and it comes back
   * when one is removed; a longer list is still shown in full.
   */
  most: number;
  onChanged: (models: readonly string[]) => void;
}

/**
 * The order lives with the caller: adding, removing and moving each hand over a new array. Only
 * the name being typed is held here.
 */
export function ModelList({ label, models, most, onChanged }: ModelListProps) {
  const t = useTexts();
  const [typed, setTyped] = useState('');
  // Trimmed before it is compared and stored, so " a " counts as a repeat of "a".
  const name = typed.trim();
  // Runs from the button and from submitting the field. The disabled button doesn't cover the
  // second way, so an empty name is turned away here, too. A repeated name stays in the field,
  // where it can be corrected.
  const add = () => {
    if (!name || models.includes(name)) return;
    onChanged([...models, name]);
    setTyped('');
  };
  return (
    <div className="flex flex-col gap-8">
      {models.length > 0 && (
        <ReorderableList
          items={models.map((id) => ({ id }))}
          nameOf={({ id }) => id}
          onReordered={(next) => onChanged(next.map(({ id }) => id))}
        >
          {({ id }, handle) => (
            <div className="flex min-h-48 items-center gap-4 rounded-16 bg-surface-muted ps-4 pe-8">
              {handle}
              <bdi className="min-w-0 grow truncate text-body">{id}</bdi>
              <AppButton
                icon="close"
                iconOnly
                label={asWritten(t('حذف {id}', 'Remove {id}', 'حذف {id}'), { id })}
                onPress={() => onChanged(models.filter((other) => other !== id))}
                size="sm"
                variant="ghost"
              />
            </div>
          )}
        </ReorderableList>
      )}
      {models.length < most && (
        <div className="flex items-center gap-8">
          <div className="min-w-0 grow">
            <AppTextField
              autoComplete="off"
              label={label}
              onChanged={setTyped}
              onSubmitted={add}
              textDirection="ltr"
              value={typed}
            />
          </div>
          <AppButton disabled={!name} icon="add" iconOnly label={t(...words.add)} onPress={add} variant="light" />
        </div>
      )}
    </div>
  );
}
