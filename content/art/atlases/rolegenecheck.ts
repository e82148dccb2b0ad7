import { geneScanPictures } from '../geneScan';

export default geneScanPictures;
