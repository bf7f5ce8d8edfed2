// Starts the app, nothing else.
import { start } from '#app/start.tsx';

start();
