// The code of SQLite as the browser compiled it. On its way as soon as somebody imports this.
import address from '@sqlite.org/sqlite-wasm/sqlite3.wasm?url';

export const sqliteCode = WebAssembly.compileStreaming(fetch(address));
// Whoever needs it hears of a failure.
sqliteCode.catch(() => {});
