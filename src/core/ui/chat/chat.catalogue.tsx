/*
 * Shows a scroller and a composer joined by local state: what is typed goes through onSend into
 * the rows, and the emptied text returns to the field.
 */
import { useRef, useState } from 'react';
import { ChatScroller } from './chat-scroller.tsx';
import { Composer, ComposerButton } from './composer.tsx';

const said = Array.from({ length: 60 }, (_, number) => ({ id: `m${number}`, text: `پیام ${number + 1}` }));

export const Conversation = () => {
  const [rows, setRows] = useState(said);
  const [text, setText] = useState('');
  // Starts at 60, right after m59, and survives renders, so the first sent row is m60 and no id
  // repeats.
  const next = useRef(said.length);
  const send = () => {
    setRows([...rows, { id: `m${next.current++}`, text }]);
    setText('');
  };
  return (
    <div className="flex h-480 flex-col overflow-hidden rounded-20 border border-divider bg-background">
      <ChatScroller rows={rows}>{(row) => <p className="m-4 rounded-16 bg-surface p-12">{row.text}</p>}</ChatScroller>
      <Composer
        before={<ComposerButton icon="add" label="پیوست" onPress={() => {}} />}
        hint="پیام…"
        onChanged={setText}
        onSend={send}
        value={text}
      />
    </div>
  );
};
