/*
 * Shows two picker rows of which one is chosen, with the hint above and the tile for a new record
 * below.
 */
import { useState } from 'react';
import { PersonAvatar } from '../cards/person-avatar.tsx';
import { NewRecordTile, PickerHint, PickerRow } from './picker-row.tsx';

/**
 * A name is the key of its row and also the choice, so no two may be the same.
 */
const people = ['سارا', 'رضا'];

export const PickARecord = () => {
  const [chosen, setChosen] = useState(people[0]);
  return (
    <div className="flex flex-col gap-8">
      <PickerHint text="…" />
      {people.map((name, index) => (
        <PickerRow
          digits={`0912000010${index}`}
          key={name}
          leading={<PersonAvatar name={name} radius={18} />}
          onMore={() => {}}
          onPress={() => setChosen(name)}
          selected={name === chosen}
          title={name}
        />
      ))}
      <NewRecordTile label="مخاطب جدید" onPress={() => {}} />
    </div>
  );
};
