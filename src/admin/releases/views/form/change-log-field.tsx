// What is new in a release, one line for each thing.
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import type { Release } from '#core/model/records/release.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { Labelled, type OwnFieldProps } from '../../../common/index.ts';

/**
 * The lines live in the record and only their keys live here. keys[n] belongs to line n, so
 * whatever adds or removes a line has to change both lists at the same place.
 */
export function ChangeLogField({ record: { changeLog }, change }: OwnFieldProps<Release>) {
  const t = useTexts();
  // An empty log shows one blank line to type in. The record itself stays empty until something is
  // typed or added.
  const lines = changeLog.length > 0 ? changeLog : [''];
  // A line stays itself when one above it goes.
  const [keys, setKeys] = useState(() => lines.map(newId));
  // Typing replaces a line and leaves their number as it is, so the keys need no change.
  const set = (next: readonly string[]) => change({ changeLog: next });
  // Builds on the lines as shown: from an empty log the record goes to two blank lines, the one
  // already on the page and the new one.
  const add = () => {
    setKeys([...keys, newId()]);
    set([...lines, '']);
  };
  // Removing place 1 from a, b, c with keys 1, 2, 3 leaves a, c with keys 1, 3, so the row of c
  // keeps its input. The button is there only with two lines or more, so this cannot empty the
  // list.
  const remove = (place: number) => {
    setKeys(keys.toSpliced(place, 1));
    set(lines.toSpliced(place, 1));
  };
  return (
    <Labelled label={t('تغییرات این نسخه', 'Change log', 'سجل التغييرات')}>
      <div className="flex flex-col items-start gap-10 pt-6">
        {lines.map((line, place) => (
          <div className="flex w-full items-center gap-4" key={keys[place]}>
            <div className="grow">
              <AppTextField
                label={t(`مورد ${place + 1}`, `Item ${place + 1}`, `العنصر ${place + 1}`)}
                onChanged={(typed) => set(lines.with(place, typed))}
                required={place === 0}
                value={line}
              />
            </div>
            {lines.length > 1 && (
              <IconActionButton
                color={colorOf('danger')}
                icon="remove_circle_outline"
                label={t(`حذف مورد ${place + 1}`, `Remove item ${place + 1}`, `إزالة العنصر ${place + 1}`)}
                onPress={() => remove(place)}
              />
            )}
          </div>
        ))}
        <AppButton icon="add" label={t('افزودن مورد', 'Add item', 'إضافة عنصر')} onPress={add} variant="ghost" />
      </div>
    </Labelled>
  );
}
