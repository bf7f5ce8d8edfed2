// Where the server keeps the assistant's console, and who may do what there.
export const base = 'assistant/console';
export const path = `/${base}`;
export const rights = { read: 'assistant_console', write: 'assistant_prompt' } as const;
/** For what takes a while. */
export const longCall = { timeoutMs: 90_000 };
