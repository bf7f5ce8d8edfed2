// A choice within something that changes, like a day of the month in view: it is gone when that is another one.
import { useState } from 'react';

export function useChoiceIn<T>(owner: string) {
  const [choice, setChoice] = useState<{ readonly owner: string; readonly value: T }>();
  const choose = (value: T | null) => setChoice(value === null ? undefined : { owner, value });
  return [choice?.owner === owner ? choice.value : null, choose] as const;
}
